namespace Tideward.Data;

/// <summary>The layers of a figure. A model has one child for each that it uses, named as the member is.</summary>
public enum ClipType
{
    None,
    Shield,
    Body,
    BodyBack,
    Pilot,
    OutArm,
    InArm,
    Bag,
    OutLeg,
    InLeg,
    ArmInShield,
    BagOut,
    Pilot2,
    Custom0,
    Custom1,
    Custom2,
    Custom3,
    Custom4,
    Custom5,
    Custom6,
    Custom7,
    Custom8,
    Custom9,
    Custom10,
}

/// <summary>Where one layer of a piece of equipment hangs, and how far in front it is drawn.</summary>
public sealed class MovieClipData : BaseData
{
    public ClipType type;

    /// <summary>The layer whose bone this one follows; <see cref="ClipType.None"/> follows nothing.</summary>
    public ClipType parentType;

    public string parentBoneName = "";
    public int sortingOrder;
    public bool visible = true;

    /// <summary>Goes on following while the rest of the piece is taken off the mecha.</summary>
    public bool alwaysFollowParent;
}
