using Engine;

namespace Quarn;

/// <summary>A mark that page templates may carry.</summary>
public class PageEventAutoSender : Component;
