namespace Tideward.Data;

/// <summary>A pilot: who she is, what she starts with and which equipment suits her.</summary>
[LocalizedName]
public sealed class GirlData : BaseData
{
    [LeadsTo(typeof(GirlSkinData))] public int BasicSkin;
    public int BasicStarLevel;
    public GirlQualityType GirlQualityType;
    public ProfessionType ProfessionType;

    /// <summary>What recruiting the pilot again gives instead.</summary>
    [Goods] public int[,] RepeatTransform = { };

    [Goods] public int[,] RepeatTransform2 = { };
    public int[] FirstTransform = [];
    [RefersTo(typeof(SuitData))] public int SuitID;

    /// <summary>The four pieces the pilot arrives with; each begins with its WidgetData id.</summary>
    public int[] BaseEquip1 = [];

    public int[] BaseEquip2 = [];
    public int[] BaseEquip3 = [];
    public int[] BaseEquip4 = [];

    /// <summary>The five axes of the chart on the pilot's profile.</summary>
    public float FiveDimenJR;

    public float FiveDimenBL;
    public float FiveDimenRN;
    public float FiveDimenFY;
    public float FiveDimenXY;
    public string Birthday = "";
    [Localized] public string Constellation = "";
    public string BloodType = "";
    [Localized] public string Hobby = "";
    [Localized] public string BirthLocal = "";
    [Localized] public string OwnStory = "";
    public string EnglishName = "";
    public GirlCamp GirlCamp;
    public string GirlCampIcon = "";
    public string GirlHeight = "";
    [Localized] public string LikeThing = "";
    [Localized] public string GirlHate = "";
    public int[] GoodwillSkill = [];
    public EquipSubType WeaponRecommend;
    public EquipSubType ChestRecommend;
    public EquipSubType LegRecommend;
    public EquipSubType BagRecommend;
    public int[] BigTech = [];
    public int BigGev;

    /// <summary>Applies while the pilot carries a weapon of the recommended sub-type.</summary>
    [RefersTo(typeof(TrunkSkillData))] public int ExpertSkillWeapeon;

    /// <summary>Applies while chest, legs and back are all of the recommended sub-types.</summary>
    [RefersTo(typeof(TrunkSkillData))] public int ExpertSkillEquip;

    [Localized] public string GirlGood = "";

    /// <summary>The factors that turn the pilot's five talents into health, attack, armour, evasion and critical rating.</summary>
    public PropertyValues GirlChangePara = new();

    [Localized] public string GirlJob = "";
    [RefersTo(typeof(ItemData))] public int ItemID;
    public int Age;
    [Localized] public string Gender = "";
    [Localized] public string CV = "";
    [Localized] public string Autobiography = "";

    /// <summary>The kinds of gifts that count for more with the pilot.</summary>
    public KindnessGift[] FavoriteArticles = [];

    /// <summary>Some gifts are to everybody's taste.</summary>
    public bool Likes(KindnessGift gift) => gift == KindnessGift.General || FavoriteArticles.Contains(gift);

    public int Marry;

    /// <summary>The item that holds the outfit of the pilot's vow; 0 for none.</summary>
    [LeadsTo(typeof(ItemData))] public int WeddingDress;

    /// <summary>Added once the pilot is wed.</summary>
    public PropertyValues AffectionAttribute = new();

    [Goods] public int[] BirthdayGift = [];
    public int MainNature;
    public int DefaultSkill;
    public int EnergyLimit;

    /// <summary>How far the pilot walks in the base in a second, in the pixels of a room's drawing; 0 if she is there at once.</summary>
    public float MCVSpeed;
    public int MCVChat1;
    /// <summary>The pilot's friends, who come when she signs.</summary>
    [RefersTo(typeof(GirlData))] public int[] GirlID = [];

    /// <summary>Whether the row is one of the guest harbour's five, who are shown like pilots and never come aboard.</summary>
    public bool IsVisitor => ID is >= 110 and <= 114;
}

/// <summary>What a pilot has at one star level.</summary>
public sealed class GirlStarData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlId;
    public int GirlStar;
    [Cost] public int[,] UpStarPieceCost = { };
    public PropertyValues GirlStarProperty = new();
}

/// <summary>What a pilot has at one level. A pilot's levels run from 1 without gaps.</summary>
public sealed class GirllevelData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlId;
    public int Level;

    /// <summary>Experience to the next level; negative on the last.</summary>
    public int UpgradeExp;

    public PropertyValues GirlProperty = new();
}

/// <summary>One look of a pilot: her pictures, her model, her voice and her skills.</summary>
public sealed class GirlSkinData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlId;
    public int Skin;
    [Localized] public string SkinName = "";
    [Localized] public string Access = "";

    /// <summary>Rows that each begin with a SkillArrayData.ArrayID.</summary>
    public int[,] SkillArray = { };

    public int ModelID;
    [AssetName] public string MapHeadIcon = "";
    [AssetName] public string StageHeadIcon = "";
    [AssetName] public string HeadIcon = "";
    [AssetName] public string HeadIcon_square = "";
    [AssetName] public string HeadIcon_SixAngle = "";
    [AssetName] public string Image = "";
    [AssetName] public string Cartoon = "";
    public string CgCartoon = "";
    public string FeaturePath = "";

    /// <summary>The voice set, whose cue sheet is "CV_" and this name; empty for a silent skin.</summary>
    public string GirlVoice = "";

    public int RoleVoice;
    public int StandbyTime;
    public int[] MachineArmorModel1 = [];
    public int LikabilitySpeech;
    public bool IsHide;

    /// <summary>Whom her drawings show, and in which outfit, as in "mio_rain".</summary>
    public string Figure => Cartoon.Replace("_full", "");

    /// <summary>The template of the moment of her great skill.</summary>
    public string Stance => "stance_" + Figure;

    /// <summary>What happens meanwhile far from her, whatever she wears. Some pilots have nothing there.</summary>
    public string Afar => "afar_" + Figure.Split('_')[0];
}

/// <summary>One goodwill level of a pilot and its reward.</summary>
public sealed class GoodwillData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlID;
    public int GoodwillLevel;
    public int GoodwillPoints;
    public GoodwillRewardType GoodwillRewardType;
    public int[] GoodwillRewardPara = [];
    public string RewardIcon = "";
}

/// <summary>A pilot whom a stage lends to the player, with her level and equipment.</summary>
public sealed class StoryGirlData : BaseData
{
    [Localized] public string GirlName = "";
    [RefersTo(typeof(GirlData))] public int GirlID;

    /// <summary>0 for the player's own, as for the pieces below.</summary>
    public int GirlLevel;

    [RefersTo(typeof(GirlSkinData))] public int GirlSkin;
    public int StarLevel;
    public int[] SkillsLevel = [];
    [RefersTo(typeof(SuitData))] public int SuitID;
    public int[] BaseEquip1 = [];
    public int[] BaseEquip2 = [];
    public int[] BaseEquip3 = [];
    public int[] BaseEquip4 = [];
    public int RecommendAbility;
    public int NPCType;
}

/// <summary>The figures that fill the five axes of a pilot's chart at one level.</summary>
public sealed class FivedimensionData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlId;
    public int SearchLevel;
    public int FiveDimensinNJ;
    public int FiveDimensinGJ;
    public int FiveDimensinFY;
    public int FiveDimensinSB;
    public int FiveDimensinBJ;
}

/// <summary>Which chart scale goes with an equipment level.</summary>
public sealed class FivedimensionlevelData : BaseData
{
    public int WidgetLevel;
    public int SearchLevel;
}

/// <summary>The picture of a pilot and the names of her faces in it.</summary>
public sealed class GirlPartData : BaseData
{
    public string Image = "";
    public Dictionary<string, string> FaceNames = [];

    public string GetFaceName(string face) =>
        FaceNames.TryGetValue(face, out var name) ? name : throw new KeyNotFoundException($"{Name} 找不到表情：{face}");
}
