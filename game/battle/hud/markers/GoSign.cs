namespace Tideward.Battles.Hud;

/// <summary>Tells the player to walk on: the field is clear and the next enemies wait further along, or nobody has to be fought.</summary>
public sealed class GoSign : Component
{
    private const int GoSound = 307000300;
    private const float CheckSeconds = 0.3f;

    [Part] private StateMachine prompt = null!;
    private readonly HashSet<PlayerUnit> awaited = [];
    private LevelController levelController = null!;
    private bool isWatching;
    private float untilCheck;

    public bool Visible
    {
        get;
        set
        {
            if (field != value)
                prompt.Play(value ? ViewMotion.Show : ViewMotion.Hide);
            if (value && !field)
                Game.Play(GoSound);
            field = value;
        }
    }

    public bool EnableToShow =>
        Battle.CurrentPlayer is not null && (Battle.IsOutBattle || levelController.AwaitedLine is not null)
        && !levelController.IsPastTarget && levelController.Overtaken is not { waveIndex: >= 0 }
        && !Battle.instance.unitManager.bosses.Exists(StandsBefore)
        && levelController is { IsOver: false, IsLevelRunningAndNoTimePaused: true, NextLine: not null, LineLeftBehind: null };

    public static GoSign? Load()
    {
        var template = Game.Load<Template>("GO_obj");
        if (template is null)
            Log.Error("加载不到GOGOGO标志预制体：GO_obj");
        return template?.Spawn<GoSign>();
    }

    public void Init(LevelController level)
    {
        levelController = level;
        level.eventDispatcher.AddListener(BattleEvent.CREATE_MONSTER_GROUP, () => Watch(false));
        level.eventDispatcher.AddListener(BattleEvent.CREATE_MONSTER_GROUP_OVER, () => Watch(true));
        Node.SetParent(Battle.instance.battleUI.Node, keepWorld: false);
    }

    protected override void OnStep()
    {
        // It would take too long to go while time slows down for the last blow.
        prompt.Node.Active = !levelController.IsOver;
        if (!isWatching)
            return;
        untilCheck -= Clock.Delta;
        if (untilCheck > 0)
            return;
        untilCheck = CheckSeconds;
        Visible = EnableToShow;
        if (levelController.LineLeftBehind is not null)
            NameTheMissing();
    }

    /// <summary>Whether it is in the picture and can be fought. Nobody is sent past it, whatever line the stage waits for.</summary>
    private static bool StandsBefore(BaseUnit boss) =>
        boss is { isDead: false, isInvincible: false } && boss.GetBounds().Min.X < Battle.GetRightEdgeAt(boss.Position.X);

    private void NameTheMissing()
    {
        foreach (var pilot in Battle.instance.unitManager.players)
        {
            if (awaited.Add(pilot))
                EdgeSign.Await(pilot);
        }
    }

    private void Watch(bool on)
    {
        isWatching = on;
        untilCheck = CheckSeconds;
        Visible = on && Visible;
    }
}
