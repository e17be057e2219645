namespace Tideward.Battles.Hud;

/// <summary>The controls of a battle, whether a key or the pointer works them.</summary>
public enum BattleButtonType
{
    NONE,
    OUT_ARM,
    IN_ARM,
    BAG,
    ALL,
    RUSH,
    SWITCH_ROLE,
    MAIN_MENU,
    PAUSE,
    RAGE,
    Attack,
    Support1,
    Support2,
    RoleSkill1,
    RoleSkill2,
    AutoAttack,
}

/// <summary>What the HUD's controls tell the battle. It is pooled, and valid only while it is being dispatched.</summary>
public sealed class BattleUIEvent : GameEvent
{
    public const string PRESS_BUTTON = "battleUIPressButton";
    public const string RELEASE_BUTTON = "battleUIReleaseButton";
    public const string SWITCH_ROLE = "switchRole";
    public const string GIRL_SKILL = "girlSkill";
    public const string GIRL_SKILL_RELEASE = "girlSkillRelease";

    /// <summary>Carries a <see cref="Vector2"/>: a step of the fire pad, in shares of its travel.</summary>
    public const string DRAG_SELECT_POS = "skillDragSelectPostion";

    public const string AUTO_SELECT_DRAG_POSIITON = "autoSelectDragPosition";

    public BattleButtonType buttonType { get; private set; }

    public BattleUIEvent Init(string type, BattleButtonType button)
    {
        Init(type);
        buttonType = button;
        return this;
    }

    public override void Reset()
    {
        base.Reset();
        buttonType = BattleButtonType.NONE;
    }
}

/// <summary>Compares button types as the keys of a dictionary.</summary>
public sealed class BattleButtonTypeKeyCampare : IEqualityComparer<BattleButtonType>
{
    public static readonly BattleButtonTypeKeyCampare Instance = new();

    public bool Equals(BattleButtonType x, BattleButtonType y) => x == y;

    public int GetHashCode(BattleButtonType obj) => (int)obj;
}
