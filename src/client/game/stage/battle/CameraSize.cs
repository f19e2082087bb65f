namespace Paperlight;

/// <summary>How much room a character takes in the picture. The larger one of each pair stands for two characters together.</summary>
public enum CameraSize
{
    Default = 0,
    CombiDefault = 50,
    L = 100,
    CombiL = 150,
    LL = 200,
    CombiLL = 250,
}
