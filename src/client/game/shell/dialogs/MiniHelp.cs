using Quarn;

namespace Paperlight;

/// <summary>A page that is nothing but its template.</summary>
public class MiniHelp : PageBase;
