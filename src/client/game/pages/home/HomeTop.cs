namespace Paperlight;

/// <summary>The square where the player arrives every day.</summary>
public class HomeTop : Page;
