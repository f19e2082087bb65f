namespace Skit;

/// <summary>"download_tutorial": all is there already.</summary>
public class TutorialDownloadCmd() : DummyCmd("download_tutorial");
