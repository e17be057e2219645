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
    public static readonly EventName<BattleUIEvent> PRESS_BUTTON = new("battleUIPressButton");
    public static readonly EventName<BattleUIEvent> RELEASE_BUTTON = new("battleUIReleaseButton");
    public static readonly EventName<BattleUIEvent> SWITCH_ROLE = new("switchRole");
    public static readonly EventName<BattleUIEvent> GIRL_SKILL = new("girlSkill");
    public static readonly EventName<BattleUIEvent> GIRL_SKILL_RELEASE = new("girlSkillRelease");

    /// <summary>Carries a <see cref="Vector2"/>: a step of the fire pad, in shares of its travel.</summary>
    public static readonly EventName<Vector2> DRAG_SELECT_POS = new("skillDragSelectPostion");

    public static readonly EventName AUTO_SELECT_DRAG_POSIITON = new("autoSelectDragPosition");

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
