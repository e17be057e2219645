/*
 * Maps qualities, equipment kinds and damage kinds to colours, localized texts and sprite names.
 * Pilot colours go through PilotColor, whose palettes carry their own alpha; widget and item
 * colours go through GoodsColor, which shares one table and takes the alpha from the caller.
 * Several tables are indexed by the number of an enum member, so the order of those members and of
 * the entries must stay in step.
 */
namespace Tideward.UI;

/// <summary>The colours of the grades, from the lowest up.</summary>
public enum GradeColorType
{
    GREEN,
    BLUE,
    PURPLE,
    ORANGE,
    RED,
}

/// <summary>The kinds of damage, as the interface tells them apart.</summary>
public enum NatureType
{
    None,
    Physical,
    Energy,
    Electricity,
}

// The colours and names of qualities and kinds.
public static partial class UGUITools
{
    // Each from N to UR. A pilot's palette ends with the colour of an unknown quality.
    private static readonly uint[] PilotBright = [0x35CE31E1, 0x00ABFFE1, 0xD100FFE1, 0xFF7900E1, 0xF20000C2, 0xE10C0CE1];
    private static readonly uint[] PilotDeep = [0x317A2F50, 0x3660C150, 0x962CB450, 0xCB682850, 0xF200002D, 0xA1353550];
    private static readonly uint[] PilotFaint = [0x35CE3146, 0x00ABFF46, 0xD100FF46, 0xFF790046, 0xF20000C2, 0xE10C0C46];
    /// <summary>
    /// Plain RGB without an alpha byte, unlike the palettes above. Widget and item qualities both
    /// index it by their number.
    /// </summary>
    private static readonly int[] GoodsColours = [0x317A2F, 0x3660C1, 0xD100FF, 0xCB6828, 0xE10C0C];
    /// <summary>
    /// Text ids in the order of ItemQualityType; GetGradeString reads them by the member's number.
    /// </summary>
    private static readonly int[] GradeTexts = [10011249, 10010622, 10011250, 10010035, 10011251];

    public static Color GetGradeColor1(GirlQualityType quality) => PilotColor(PilotBright, quality);

    public static Color GetGradeColor2(GirlQualityType quality) => PilotColor(PilotDeep, quality);

    public static Color GetGradeColor3(GirlQualityType quality) => PilotColor(PilotFaint, quality);

    public static Color GetGradeColor3(WidgetQualityType quality) => GoodsColor((int)quality, 225);

    public static Color GetGradeColor4(WidgetQualityType quality) => GoodsColor((int)quality, 80);

    public static Color GetGradeColor5(ItemQualityType quality) => GoodsColor((int)quality, 225);

    public static Color GetGradeColor6(ItemQualityType quality) => GoodsColor((int)quality, 80);

    /// <summary>For the markup of a text.</summary>
    public static string GetQualityColorString(ItemQualityType quality) =>
        Enum.IsDefined(quality) ? $"{GoodsColours[(int)quality]:X6}" : "";

    /// <summary>
    /// Without isChinese the result is the member's own name, and the table is not touched.
    /// </summary>
    public static string GetGradeString(ItemQualityType iqt, bool isChinese) =>
        !isChinese ? iqt.ToString() : Enum.IsDefined(iqt) ? DataTools.GetLanguageString(GradeTexts[(int)iqt]) : "";

    /// <summary>Names the quality of what is about to go for good, if the player may regret it: from SR on. Ends with a space.</summary>
    public static string? GetPreciousMark(ItemQualityType quality) => quality switch
    {
        < ItemQualityType.SR => null,
        ItemQualityType.SR => "<color=#8A4FD0>[SR] </color>",
        _ => $"<color=accent>[{quality}] </color>",
    };

    public static string GetGradeString(WidgetQualityType wq) => wq.ToString();

    public static string GirlQualityTypeToString(GirlQualityType girlType) => girlType.ToString();

    public static string GetItemGradeString(ItemQualityType type) => type.ToString();

    public static string GetGearTypeString(EquipPartType eType) => DataTools.GetLanguageString(eType switch
    {
        EquipPartType.Body => 10010427,
        EquipPartType.Arm => 10011241,
        EquipPartType.Bag => 10010429,
        EquipPartType.Leg => 10011240,
        _ => 10010026,
    });

    /// <summary>
    /// Takes a position instead of a kind: 1 shares its text with Arm, 2 has its own, and anything
    /// outside 1 to 5 gets the same fallback as the overload above.
    /// </summary>
    public static string GetGearTypeString(int equippos) => DataTools.GetLanguageString(equippos switch
    {
        1 => 10011241,
        2 => 10011242,
        3 => 10010429,
        4 => 10010427,
        5 => 10011240,
        _ => 10010026,
    });

    public static string GetWidgetNatureType(NatureType nt) => DataTools.GetLanguageString(nt switch
    {
        NatureType.None => 10010619,
        NatureType.Physical => 10011247,
        NatureType.Energy => 10011245,
        NatureType.Electricity => 10011243,
        _ => 10010833,
    });

    /// <summary>
    /// Bag and Leg put the member's name into the sprite name, so renaming either member changes
    /// which sprite is asked for.
    /// </summary>
    public static string GetWidgetTypeSpriteString(EquipPartType eType) => eType switch
    {
        EquipPartType.Body or EquipPartType.Pilot => "gearType_Shield",
        EquipPartType.Arm => "gearType_OutArm",
        EquipPartType.Bag or EquipPartType.Leg => $"gearType_{eType}",
        _ => eType.ToString(),
    };

    /// <summary>
    /// The letters run parallel to the enum: GREEN is 0 and gives "widgetleveld", RED is 4 and
    /// gives "widgetlevels". An undefined value would index past the letters, hence the check.
    /// </summary>
    public static string GetLevelStringByGradeColorType(GradeColorType gct) =>
        Enum.IsDefined(gct) ? $"widgetlevel{"dcbas"[(int)gct]}" : "";

    public static EquipPartType GetWidgetEquip(int pos) => pos switch
    {
        3 => EquipPartType.Bag,
        5 => EquipPartType.Leg,
        6 => EquipPartType.None,
        _ => EquipPartType.Arm,
    };

    /// <summary>Red while something is missing. When it is complete, green, and never more than is needed.</summary>
    public static void SetProgressText(Label txt1, Label txt2, int num1, int num2)
    {
        // With 7 of 5 this shows 5 in green before "/5"; with 3 of 5 it shows 3 in red. Equal
        // numbers count as complete.
        txt1.SetNumber(Math.Min(num1, num2));
        txt1.Color = num1 < num2 ? Color.Red : Color.Green;
        txt2.Text = $"/{num2}";
    }

    public static string SetCollectProgressTxt(string progressTxt, bool isGeted) =>
        Game.ToColor(progressTxt, isGeted ? "FFFFFF" : "597EBC");

    /// <summary>
    /// Palette entries are RGB in the upper 24 bits and alpha in the lowest byte. 0x35CE31E1 splits
    /// into colour 35CE31 and alpha 225, which becomes about 0.88.
    /// </summary>
    private static Color PilotColor(uint[] palette, GirlQualityType quality)
    {
        const int unknown = 5;
        // UR is given its index by hand instead of through its number; whatever is neither UR nor
        // within N to SSR lands on the last entry.
        var index = quality switch
        {
            >= GirlQualityType.N and <= GirlQualityType.SSR => (int)quality,
            GirlQualityType.UR => 4,
            _ => unknown,
        };
        // Only logs; the caller still receives the palette's last colour.
        if (index == unknown)
            Log.Error("不存在的类型");
        return Color.FromHex((int)(palette[index] >> 8)).WithAlpha((palette[index] & 255) / 255f);
    }

    /// <summary>
    /// The cast to uint turns a negative number into a huge one, so a single comparison rejects
    /// both ends. A rejected quality gives white, and the alpha asked for is then ignored.
    /// </summary>
    private static Color GoodsColor(int quality, int alpha) =>
        (uint)quality < GoodsColours.Length ? Color.FromHex(GoodsColours[quality]).WithAlpha(alpha / 255f) : Color.White;
}
