namespace Paperlight;

/// <summary>
/// What a character says. The category has 7 digits: the system, the occasion in two, and the number of the voice in four, 0 for any.
/// </summary>
internal readonly record struct CharaVoice(int Chara, int Costume, int Variation, int Category)
{
    private const long CharaUnit = 10_000_000_000_000;
    private const long CostumeUnit = 1_000_000_000;
    private const long VariationUnit = 10_000_000;
    private const int NumberUnit = 10_000;

    public int Number => Category % NumberUnit;

    /// <summary>All numbers in one. In it, any voice is the first.</summary>
    public long Packed => Chara * CharaUnit + Costume * CostumeUnit + Variation * VariationUnit + Category + (Number == 0 ? 1 : 0);

    /// <summary>One bundle has all that a character says in one costume and variation to one system.</summary>
    public string Path
    {
        get
        {
            string bundle = $"{BundleOf(Chara, Costume, Variation)}{Category / 1_000_000 % 10}";
            return $"xor/dir/voice_chara/{bundle}/vc_chara_{bundle}{Category / NumberUnit % 100:D2}{Number:D4}";
        }
    }

    public static CharaVoice Unpack(long id) => new(
        (int)(id / CharaUnit), (int)(id % CharaUnit / CostumeUnit), (int)(id % CostumeUnit / VariationUnit), (int)(id % VariationUnit));

    /// <summary>The bundle's name without its last digit, the system.</summary>
    public static string BundleOf(int chara, int costume, int variation) => $"{chara:D3}{costume:D4}{variation:D2}";
}
