namespace Tideward.Data;

/// <summary>The names of the orders in which lists can be sorted.</summary>
public static class ListLabels
{
    private const int Power = 10010031, Level = 10010176, Quality = 10010030, Stars = 10010177, Joined = 10010178;
    private const int Skills = 10010081;
    private const int Attack = 10010179, Armour = 10010180, Endurance = 10010181, Crit = 10010182, Dodge = 10010183;
    private const int Usual = 10010276, Toughness = 10010086, Handling = 10010087, Forbearance = 10010088, Reaction = 10010089;
    private const int Technique = 10010090;

    public static readonly int[] Mecha =
        [Power, Level, Quality, Stars, Joined, Skills, Attack, Armour, Endurance, Crit, Dodge];

    public static readonly int[] Pilots =
        [Power, Level, Quality, Stars, Joined, Skills, Handling, Forbearance, Toughness, Technique, Reaction];

    /// <summary>The first order goes by level, and not by what a piece is worth in battle.</summary>
    public static readonly int[] Pieces = [Usual, Level, Quality, Attack, Armour, Endurance, Crit, Dodge];

    /// <summary>The tabs of pilots by what they are, in the order of <see cref="ProfessionType"/>.</summary>
    public static readonly int[] Professions = [10010095, 10010093, 10010240, 10010241, 10010242, 10010243, 10010244];

    /// <summary>The tabs of pilots and weapons, and those of all other pieces.</summary>
    public static readonly int[] Distances = [10010095, 10010096, 10010097, 10010098];
    public static readonly int[] Weights = [10010095, 10011280, 10011279, 10011278];

    /// <summary>The orders of a list, by its kind in <see cref="ListOrder"/>.</summary>
    public static int[] OrdersOf(int kind) => kind switch
    {
        1 => Mecha,
        3 or 5 or 6 => Pieces,
        4 => [Power, Level, Skills],
        _ => Pilots,
    };

    extension(DataTools)
    {
        public static string GetWidgetGroupSortString(int order) => NameOf(Mecha, order);

        public static string GetPilotSortString(int order) => NameOf(Pilots, order);

        public static string GetWidgetSortString(int order) => NameOf(Pieces, order);

        /// <summary>The ornament beside the name of a slot.</summary>
        public static string GetEquipTypeEnglishName(EquipType slot) => slot switch
        {
            EquipType.Weapon => "ARM",
            EquipType.Chest => "BODY",
            EquipType.Leg => "LEG",
            EquipType.Back => "BAG",
            EquipType.Accessory => "PART",
            _ => "",
        };

        /// <summary>The colour in the names of pictures that exist for each quality.</summary>
        public static string GetSkinColorByItemQualityType(ItemQualityType quality) => quality switch
        {
            ItemQualityType.N => "green",
            ItemQualityType.R => "blue",
            ItemQualityType.SR => "purple",
            ItemQualityType.SSR => "orange",
            ItemQualityType.UR => "red",
            _ => "white",
        };
    }

    private static string NameOf(int[] list, int order) =>
        (uint)order < list.Length ? DataTools.GetLanguageString(list[order]) : "???";
}
