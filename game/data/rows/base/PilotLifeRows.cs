namespace Tideward.Data;

/// <summary>One of the natures that a pilot has more or less of.</summary>
public sealed class MCVNatureIdData : BaseData
{
    [Localized] public string Desc = "";

    /// <summary>Red, green, blue and opacity.</summary>
    public string Color = "";

    [Localized] public string NatureDesc = "";

    /// <summary>What a pilot who is so above all adds to the chance of a great success at sea, in percent.</summary>
    public int VoyageBonus;

    /// <summary>
    /// What it teaches those who are something else above all: a level, and the skills for the front, the middle and the rear.
    /// </summary>
    public int[,] Lessons = { };
}

public sealed class MCVNatureData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlID;
    [RefersTo(typeof(MCVNatureIdData))] public int NatureID;
    public int MaxLevel;
}

/// <summary>The experience that each level of a nature takes.</summary>
public sealed class MCVNatureUpdateData : BaseData
{
    public int Level;
    public int UpgradeExp;
}

/// <summary>What a pilot is good at in the base.</summary>
public sealed class MCVGirlSkillData : BaseData
{
    [Localized] public string SkillDesc = "";
    [Localized] public string SkillName = "";
    [AssetName] public string SkillIcon = "";
    public int SkillLevel;
    public int SkillGroup;
    [RefersTo(typeof(MCVGirlSkillEffectData))] public int[] EffectIds = [];
}

/// <summary>One way to answer a pilot who wants something, and the result.</summary>
public sealed class MCVGirlBubbleData : BaseData
{
    [Localized] public string Desc = "";
    [AssetName] public string IconShow = "";
    public BubbleAward AwardShow;
    [Goods] public int ItemID;
    public int ItemNum;
    [RefersTo(typeof(MCVGirlSkillData))] public int SkillID;

    /// <summary>A nature and by how much it grows.</summary>
    [RefersTo(typeof(MCVNatureIdData))] public int[,] NatureAdd = { };

    public int RecieveType;

    /// <summary>In minutes.</summary>
    public int TimeLength;

    [RefersTo(typeof(MCVGirlBubbleMomentData))] public int Moment;
}

/// <summary>What a pilot says when she wants something, and after each possible result.</summary>
public sealed class MCVGirlBubbleMomentData : BaseData
{
    /// <summary>0 when anybody could say it.</summary>
    [RefersTo(typeof(GirlData))] public int GirlID;

    [Localized] public string Line = "";
    [Localized] public string Outcome = "";
}

/// <summary>What a pilot does in a room when nothing is going on.</summary>
public sealed class MCVIdleData : BaseData
{
    /// <summary>The <see cref="MCVRoomData.SpecialAct"/> of its room.</summary>
    public string Act = "";

    /// <summary>0 when it could be anybody.</summary>
    [RefersTo(typeof(GirlData))] public int GirlID;

    [Localized] public string Sees = "";

    /// <summary>
    /// Where the pilot stands, counted from the middle of the room. Like all places, it is in the pixels of the room's drawing.
    /// </summary>
    public int X;

    /// <summary>Whether the pilot looks to the left.</summary>
    public bool IsMirrored;

    /// <summary>What the pilot holds, at most two things, and the one thing behind her and before her.</summary>
    [AssetName] public string[] Held = [];
    [AssetName] public string[] Behind = [];
    [AssetName] public string Before = "";
}

/// <summary>A place to sleep in a room.</summary>
public sealed class MCVBedData : BaseData
{
    /// <summary>The <see cref="MCVRoomData.SpecialAct"/> of its room.</summary>
    public string Act = "";

    /// <summary>Where the pilot's feet are, from the middle of the room and above its floor.</summary>
    public int X;
    public int Y;

    /// <summary>How far the pilot leans to the left, in degrees.</summary>
    public int Turn;

    public float Size = 1;

    /// <summary>What is drawn over the pilot, how far to the right of her feet, and its colour.</summary>
    [AssetName] public string Cover = "";
    public int CoverX;
    public string Colour = "#FFFFFF";
}

/// <summary>The condition that opens a pilot's answer; -1 for none.</summary>
public sealed class MCVGirlBubbleSlotData : BaseData
{
    /// <summary>The level of the pilot's main nature.</summary>
    public int MainNatureCond;

    public int LikabilityCond;
}

/// <summary>An answer that can come up, with all others of its moment.</summary>
public sealed class MCVGirlBubbleGroupData : BaseData
{
    public int GroupID;
    public int Weight;
    [RefersTo(typeof(MCVGirlBubbleData))] public int BubbleID;
}

/// <summary>The number of times a pilot has wanted something on one day.</summary>
public sealed class MCVGirlBubbleStepData : BaseData
{
    public int StepID;
    public int EnergyCostCond;
    public int ExpeditionCond;
    public int BubbleGroupID;

    /// <summary>The price of hearing other ideas.</summary>
    [Cost] public int[,] RefreshCost = { };
}

/// <summary>A line in a talk, and its speaker, counted from 1 among those who are there.</summary>
public sealed class NormalChatData : BaseData
{
    [Localized] public string Chat = "";
    public int Parameter;
}
