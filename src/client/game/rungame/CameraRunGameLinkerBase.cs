namespace Paperlight;

/// <summary>Only a fall moves it.</summary>
public class CameraRunGameLinkerBase : CameraRunGameLinker
{
    public override string[] GetLinkNameList() => ["down", "down_loop"];
}
