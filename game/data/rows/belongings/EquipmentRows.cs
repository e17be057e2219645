namespace Tideward.Data;

/// <summary>An equipment piece. Its id must not be the id of an item.</summary>
[LocalizedName]
public sealed class WidgetData : BaseData
{
    [Localized] public string WidgetSN = "";
    public WidgetCamp WidgetCamp;
    public EquipType EquipType;
    public EquipSubType EquipSubType;
    [RefersTo(typeof(SuitData))] public int SuitID;
    public WeightType WeightType;
    [RefersTo(typeof(TrunkSkillData))] public int[] FeatureSkill = [];
    public DistanceType DistanceType;

    /// <summary>Shots in a magazine.</summary>
    public int Clip;

    public ReloadType ReloadType;
    public int ReloadTime;
    public int ReloadRecover;
    public int AccumulatingTime;
    public int ShootInterval;
    public float AttackSpeed;
    public float WeaponSpeed;

    /// <summary>Scales the chance of effects that a hit may set off.</summary>
    public float Trigger;

    /// <summary>Attack multipliers of its bullets.</summary>
    public float[] BulletlAggRatio = [];

    /// <summary>Flat attack added to each bullet.</summary>
    public int BulletAggValue;

    public InjuryAddEffectType InjuryAddEffectType;
    public float[] InjuryAddEffectPara = [];
    [Localized] public string Disc = "";

    /// <summary>The id of the equipment part row that shows and moves it in battle.</summary>
    public int Model;

    [AssetName] public string Icon = "";
    [AssetName] public string Icon_Large = "";
    public string Background = "";
    public int[] DropMonsterID = [];
    public int[] WidgetArea = [];
    public PropertyType PropertyType;
    public string PropertyPara1 = "";
    public float[,] PropertyPara2 = { };

    /// <summary>The type of its suit, or 0 for a piece that belongs to none. The content build fills it in.</summary>
    public int SuitType;

    /// <summary>
    /// Its entry in the collection. Pieces that share one are collected together; left out, it is the piece's own id.
    /// </summary>
    public int WidgetIntroID;
}

/// <summary>The base properties of all pieces of one sub-type, quality and level.</summary>
public sealed class WidgetMainPropertyData : BaseData
{
    public EquipSubType EquipSubType;
    public WidgetQualityType WidgetQualityType;
    public int WidgetLevel;
    public PropertyValues WidgetBasicProperty = new();

    /// <summary>The highest strengthening level of such a piece.</summary>
    public int IntensifyMax;
}

/// <summary>What one strengthening level adds to pieces of a sub-type and quality, and its price.</summary>
public sealed class WidgetIntensifyData : BaseData
{
    public EquipSubType EquipSubType;
    public WidgetQualityType WidgetQualityType;
    public int IntensifyLevel;
    public int Gold;
    public PropertyValues IntensifyProperty = new();
    public int ResolveRefund;
}

/// <summary>Four pieces that the collection book shows as one machine.</summary>
public abstract class MachineData : BaseData
{
    public WidgetCamp WidgetCamp;
    [RefersTo(typeof(WidgetData))] public int[] SuitWeaponID = [];
    [RefersTo(typeof(WidgetData))] public int[] SuitChestID = [];
    [RefersTo(typeof(WidgetData))] public int[] SuitLegID = [];
    [RefersTo(typeof(WidgetData))] public int[] SuitBackpackID = [];
    [Localized] public string Designer = "";
    [Localized] public string Manufacturer = "";

    /// <summary>Its marks beside the other machines, from 1 to 5. The content build fills them in.</summary>
    public int HpRate, AtkRate, DodgeRate, HitRate, ArmorRate;

    /// <summary>One for each main slot.</summary>
    public IEnumerable<int> Pieces =>
        new[] { SuitWeaponID, SuitChestID, SuitLegID, SuitBackpackID }.SelectMany(slot => slot.Take(1));
}

/// <summary>A set of pieces with bonuses at two and four pieces; its own pilot counts as the fifth.</summary>
public sealed class SuitData : MachineData
{
    [Localized] public string SuitName = "";
    public SuitType SuitType;
    [RefersTo(typeof(GirlData))] public int[] SuitGirlID = [];
    public PropertyValues Suit2Add = new();
    [RefersTo(typeof(TrunkSkillData))] public int[] Suit2Skills = [];
    [Localized] public string Suit2Desc = "";
    public PropertyValues Suit4Add = new();
    [RefersTo(typeof(TrunkSkillData))] public int[] Suit4Skills = [];
    [Localized] public string Suit4Desc = "";
    public PropertyValues Suit5Add = new();
    [RefersTo(typeof(TrunkSkillData))] public int[] Suit5Skills = [];
    [Localized] public string Suit5Desc = "";
    public int MachineArmorID;

    /// <summary>Made for one pilot, and not for everybody.</summary>
    public bool IsOfOnePilot => SuitType == SuitType.Exclusive;

    [Localized] public string Disc = "";
}

/// <summary>A machine's page in the collection book.</summary>
public sealed class WidgetIntroData : MachineData
{
    public WidgetSeries WidgetSeries;
    [Localized] public string SeriesName = "";
    public WeightSeries WeightSeries;
    [Localized] public string WeightDesc = "";
    public int GroupID;
    [Localized] public string JuniorGroupName = "";
    [Localized] public string SuitName = "";
    [Localized] public string SuitDesc = "";
}

/// <summary>One weighted entry of a library of random skills. The rows of a library are next to each other.</summary>
public sealed class WidgetSkillData : BaseData
{
    public int SkillLibraryID;
    [RefersTo(typeof(TrunkSkillData))] public int SkillID;
    public int Weight;
}

/// <summary>What dismantling a piece of one quality gives. The id is the quality's number plus 1.</summary>
public sealed class WidgetResolveData : BaseData
{
    public WidgetQualityType WidgetQualityType;
    [Goods] public int[] WidgetParts = [];

    /// <summary>What the breakers of the base can take further apart.</summary>
    [Goods] public int[] Scrap = [];
}

/// <summary>The gold that one strengthening level costs.</summary>
public sealed class StrengthenData : BaseData
{
    public int Level;
    public int MoneyCost;
}

/// <summary>The icon of one kind of equipment part.</summary>
public sealed class EquipInfoData : BaseData
{
    public EquipPartType type;
    public string Icon = "";
}

/// <summary>A recommended team, as the weapon sub-types of its four places.</summary>
public sealed class FormationData : BaseData
{
    [Localized] public string TeamName = "";
    [Localized] public string Description = "";
    public EquipSubType Suggestion1;
    public EquipSubType Suggestion2;
    public EquipSubType Suggestion3;
    public EquipSubType Suggestion4;
}

/// <summary>A parameter of the equipment's state graphs, by its name.</summary>
public sealed class EquipParamData : BaseData
{
    public Kind type = Kind.Trigger;

    public enum Kind
    {
        Number,
        Flag,
        Trigger = 9,
    }
}

/// <summary>A quality and a class of pieces.</summary>
public sealed class PropertyBaseData : BaseData
{
    public WidgetQualityType WidgetQualityType;
    public EquipSubType EquipSubType;
}

/// <summary>The range in which a property is rolled, and how it is written.</summary>
public sealed class PropertyRandomData : BaseData
{
    public float ValueMin;
    public float ValueMax;
    public int DecimalDigits;
    public ViceValueType ValueType;
}

/// <summary>How often a property can be refined, and what each time takes.</summary>
public sealed class PropertyRefinedData : BaseData
{
    public int RefinedMax;
    public int[] RefinedMaxDrain = [];
}

/// <summary>How far a property can be carved into a piece, by its level.</summary>
public sealed class CarveData : BaseData
{
    public int Index;
    public int EquipType;
    public int StarLevel;
    public int Quality;
    public int PropID;
    public int Limit1;
    public int Limit20;
    public int Limit40;
    public int Limit60;
    public int Limit80;
    public int Limit100;
    public int Limit120;
    public int Limit140;
    public int Limit160;
}
