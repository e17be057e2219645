namespace Tideward.Data;

/// <summary>One breakthrough of a piece's module: its bonus and its materials.</summary>
public sealed class HeresyBreakData : BaseData
{
    public WidgetQualityType WidgetQualityType;
    public EquipType EquipType;
    public int ModeType;
    public HeresyType BreakProperty;

    /// <summary>Property id and value.</summary>
    public float[] BreakPropertyValue = [];

    [TextId] public string BreakDesc = "";
    [Cost] public int[,] BreakItem = { };
    public bool LevelChange;
    public int[] BreakItemDouble = [];
}

/// <summary>The module experience that a piece of each quality gives at one strengthening level.</summary>
public sealed class HeresyExpData : BaseData
{
    public int IntensifyLevel;
    public WidgetQualityType WidgetQualityType1;
    public int NExp;
    public WidgetQualityType WidgetQualityType2;
    public int RExp;
    public WidgetQualityType WidgetQualityType3;
    public int SRExp;
    public WidgetQualityType WidgetQualityType4;
    public int SSRExp;
    public WidgetQualityType WidgetQualityType5;
    public int URExp;
}

/// <summary>One module level of a piece.</summary>
public sealed class HeresyPropertyData : BaseData
{
    public WidgetQualityType WidgetQualityType;
    public EquipType EquipType;
    public int ModeType;
    public int Icon;
    public int ModeLevel;

    /// <summary>Property id and value.</summary>
    public float[] ModeProperty = [];

    public int Exp;
    public bool LevelChange;
    public int[] BreakItemDouble = [];
}

/// <summary>The secondary properties that a piece may roll.</summary>
public sealed class VicePropertyData : BaseData
{
    [RefersTo(typeof(WidgetData))] public int WidgetID;
    public int WidgetLevel;
    public string MustProperty = "";
    public string MainProperty = "";
    public string MinorProperty = "";
}

/// <summary>How strongly the secondary properties of one sub-type count.</summary>
public sealed class VicePropertyCountData : BaseData
{
    public EquipSubType EquipSubType;
    public float Count;
}

/// <summary>How many secondary properties a piece of one quality has.</summary>
public sealed class VicePropertyNumData : BaseData
{
    public WidgetQualityType WidgetQualityType;
    public int[] TotalNum = [];
    public int[] ViceOneNum = [];
}

/// <summary>The range in which a quality scales a secondary property.</summary>
public sealed class VicePropertyQualityData : BaseData
{
    public int QualityCountType;
    public WidgetQualityType WidgetQualityType;
    public float Min;
    public float Max;
}

/// <summary>How one secondary property is rolled and described.</summary>
public sealed class VicePropertyValueData : BaseData
{
    public string ViceProperty = "";
    public ValueRandomType ValueRandomType;
    public string ValueRandomPara = "";
    public bool IfWidgetLevel;
    public float ValueMin;
    public int QualityCountType;

    /// <summary>"$1" or "$2" stands for the value.</summary>
    [Localized] public string PropertyDesc = "";

    public VicePropertyType VicePropertyType;
    public ViceValueType ValueType;
}

/// <summary>How the level and quality of a dropped piece are chosen.</summary>
public sealed class DropGroupData : BaseData
{
    public int WidgetUseLevel;
    public WidgetQualityGetType WidgetQualityGetType;
    public string WidgetQualityType = "";
}

/// <summary>A group of things that are given together.</summary>
public sealed class GetGropData : BaseData
{
    public string StuffGrop = "";

    /// <summary>Notices of pilots for whom the story looks. They lie in the box only once those are aboard.</summary>
    public int[] Sought = [];

    public IEnumerable<Goods> Entries => StuffGrop.Split(';', StringSplitOptions.RemoveEmptyEntries)
        .Select(entry => entry.Split(','))
        .Select(entry => new Goods(int.Parse(entry[0]), int.Parse(entry[1])));

    /// <param name="hasPilot">Whether she is aboard.</param>
    public IEnumerable<Goods> Offered(Func<int, bool> hasPilot) =>
        Entries.Where(entry => !Sought.Contains(entry.Id) || hasPilot(entry.Pilot));
}
