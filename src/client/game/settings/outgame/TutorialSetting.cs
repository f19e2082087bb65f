using Engine;

namespace Paperlight;

/// <summary>The prologue of a new player: its story, its draw of cards and its battle.</summary>
[Authored]
public class TutorialSetting
{
    public int StoryId;
    public string BookMain = "";
    public string BookSub = "";
    public string BookTitle = "";
    public string StoryTitle = "";
    public string GachaName = "";
    public int GachaId;
    public int GachaTitleImageId;
    public int GachaBgId;
    public string GachaMovieName = "";
    public int BookImage;
    public int StoryImage;
    public bool IsBattle;
    public int[] Enemies = [];
    public int totalPower;
    /// <summary>The first step of the prologue that comes after the home screen.</summary>
    public int indexPrologueToHome = 7;
}
