namespace Tideward.Data;

/// <summary>A buff: how long it lasts, how it stacks and when it ends.</summary>
[LocalizedName]
public sealed class BuffData : BaseData
{
    public BuffEffectType BuffEffectType;
    public int BuffDuration;

    /// <summary>Empty for no icon.</summary>
    [AssetName] public string BuffIcon = "";

    /// <summary>
    /// What the player reads of it, where its work lies elsewhere: in its <see cref="BuffArtEffectID"/>, or in what asks for it.
    /// </summary>
    [Localized] public string Words = "";

    public string BuffArtEffect = "";

    /// <summary>The BuffEffectData row that acts for it.</summary>
    [RefersTo(typeof(BuffEffectData))] public int BuffArtEffectID;

    public BuffEndType BuffEndType;
    public double[] BuffEndParam = [];
    public int BuffState;
    public int BuffGap;

    /// <summary>The reach of its aura: below 0 for no aura, 0 for any distance.</summary>
    public float HaloRange = -1;

    /// <summary>The unit whose property scales its value.</summary>
    public BuffPropertySource BuffPropertySource;

    public double[] BuffEffectPara = [];
    public SameBuffType SameBuffType;

    /// <summary>The most stacks.</summary>
    public int OverlayLimit;

    public bool NoResetTimeWhenOverlay;
    public bool IfDispel;
    public bool DisapearByOverlay;
    public int TotalNumberLimit;
    public string Scripts = "";
    public string ScriptParams = "";
}

/// <summary>What a buff does, and how often.</summary>
public sealed class BuffEffectData : BaseData
{
    public bool isSingleton;
    public float interval;
    public int maxCastTimes;
    public bool isCastOnStart;
    public int cancelHitBack;
    public string buffIcon = "";
    public bool stopUnitAction;
    public GameAction action = new Sequence();
}
