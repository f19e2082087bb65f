using Engine;

namespace Paperlight;

/// <summary>Movies of a draw of cards: the usual ones, and those that promise more the later they come.</summary>
[Authored]
public class GachaMovieNames
{
    public string[] chance_up_01 = [];
    public string[] chance_up_02 = [];
    public string chance_up_03 = "";
    public string[] chance_up_04 = [];
    public string chance_up_05 = "";
    public string[] common = [];
}
