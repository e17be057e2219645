using static Tideward.Battles.Flow.PlotData;

namespace Tideward.Battles.Flow;

/// <summary>
/// A story inside the battle: the level's time stands still and nobody fights until its steps have played. A mere talk only holds
/// the fight still, and every cast and step goes on after it. If somebody has to act, all others are stopped first.
/// </summary>
public sealed class LevelStory(LevelController level)
{
    /// <summary>A unit that is sent where it cannot get to must not hold up the battle.</summary>
    private const float LongestOrderSeconds = 15;

    /// <summary>What roles were told to do. The fight that follows must not find them still at it.</summary>
    private readonly List<UnitCommand> orders = [];

    private readonly Dictionary<string, Node> plotObjects = [];

    private static StageData Stage => Battle.instance.sortie.Stage;

    public Node? GetPlotObject(string key) => plotObjects.GetValueOrDefault(key);

    /// <summary>The player's pilot for 0; else the first monster of that id that the script has brought.</summary>
    public BaseUnit? GetRoleById(int roleId) =>
        roleId == 0
            ? Battle.CurrentPlayer
            : level.posts.SelectMany(post => post.Living).FirstOrDefault(unit => unit.monsterID == roleId);

    public void HandleCamera(PlotCameraMove move, Action? action)
    {
        switch (move.PlotType)
        {
            case PlotCameraMove.Kind.CameraMove:
                level.Follower.SetTempFollowVector3(move.Position, move.NearDistance);
                level.Follower.StartFollow(move.Duration, action);
                break;
            case PlotCameraMove.Kind.CameraBack when Battle.CurrentPlayer is { } pilot:
                level.Follower.SetFollowPlayer(pilot, move.Duration, action);
                break;
            case PlotCameraMove.Kind.CameraLock when GetRoleById(move.RoleId) is { } role:
                level.Follower.SetTempFollowPlayer(role, move.NearDistance, move.Position);
                level.Follower.StartFollow(move.Duration, action);
                break;
            default:
                Game.battleLogger.Error($"未知的镜头操作 {move.PlotType} {move.RoleId}");
                action?.Invoke();
                break;
        }
    }

    public IEnumerator<Wait> Play(PlotData plot)
    {
        var isFinished = false;
        switch (plot)
        {
            case PlotData.Delay delay:
                yield return Wait.Seconds(delay.Duration);
                break;
            case PlotDialog dialog:
                DialogPage.ShowDialogPage(dialog.ID, null, () => isFinished = true, Stage.ID, isInBattle: true);
                yield return Wait.Until(() => isFinished);
                HeardScenes.Note(Stage, dialog.ID);
                break;
            case PlotCameraMove move:
                HandleCamera(move, () => isFinished = true);
                yield return Wait.Until(() => isFinished);
                break;
            case PlotRoleActions acting:
                foreach (var role in acting.roles)
                    yield return Wait.For(Act(role));
                break;
            case CreateAction create:
                CreateObject(create);
                break;
        }
    }

    internal IEnumerator<Wait> Dialog(StagePartData.Plots plots)
    {
        // A story with nothing new to tell must not stop a fight.
        if (plots.PlotDatas.Find(static plot => plot is PlotDialog) is { } first && (IsKnown(first) || IsTooLate(first)))
        {
            level.NextNode();
            yield break;
        }

        var wasRunning = level.isLevelRunning;
        level.isLevelRunning = false;
        level.IsDialog = true;

        // A boss's entrance would never end while time stands still.
        while (Battle.instance.battleUI.bossWarning)
            yield return Wait.Frame;
        var isTalk = plots.PlotDatas.TrueForAll(static plot => plot is PlotCameraMove or PlotDialog { Script.HasActors: false });
        var pause = isTalk && !level.IsOver ? new BattlePause() : null;
        if (pause is null)
            Battle.SetAllUnitsControlable(false);
        else
            Battle.OfferControls(false);
        yield return Wait.For(LevelOpening.WaitForInit());
        yield return Wait.Until(() => OLUIPage.waitForAnim == 0);

        foreach (var plot in plots.PlotDatas.TakeWhile(plot => !IsKnown(plot)))
            yield return Wait.For(Play(plot));

        orders.ForEach(static order => order.Destroy());
        orders.Clear();
        level.IsDialog = false;
        pause?.End();
        if (!level.IsOver)
        {
            if (pause is null)
                Battle.SetAllUnitsControlable(true);
            else
                Battle.OfferControls(true);
            level.ContinueBGM();
            level.isLevelRunning = wasRunning;
        }
        else if (level.levelStatus == LevelStatus.Won)
        {
            // A win is only announced while the level runs.
            level.isLevelRunning |= wasRunning;
        }

        level.NextNode();
    }

    /// <summary>The other steps are made for the talk, so a scene that is not told again ends the whole story.</summary>
    private bool IsKnown(PlotData plot) => plot is PlotDialog scene
        && ((scene.onlyOnce && level.IsWonBefore) || HeardScenes.IsKnown(Stage, scene.ID));

    /// <summary>Small heads speak of the fight around them. Once that is won they have nothing to add.</summary>
    private bool IsTooLate(PlotData plot) =>
        level.AwaitsResult && plot is PlotDialog { Script.dialogType: DialogActionDatas.HeadDialog };

    private void CreateObject(CreateAction create)
    {
        if (Game.Load<Template>(create.createName)?.Spawn(Battle.instance.Node) is not { } made)
            return;
        if (create.pos != Vector3.Zero)
            made.Position = create.pos;
        if (!plotObjects.TryAdd(create.key, made))
            Game.battleLogger.Error($"创建了相同id的物体：{create.key}");
    }

    private IEnumerator<Wait> Act(PlotRoleActions.Role role)
    {
        if (GetRoleById(role.RoleId) is not { } unit)
        {
            Game.battleLogger.Error($"The story's role {role.RoleId} is not on the field.");
            yield break;
        }

        foreach (var action in role.actions)
        {
            switch (action)
            {
                case PlotRoleActions.Move move:
                    yield return Wait.For(Carry(
                        UnitMoveCommand.GetInstance(unit, move.Position, move.AnimationName, move.MoveSpeed)));
                    break;
                case PlotRoleActions.Animation motion:
                    yield return Wait.For(Carry(
                        UnitPlayAnimationCommand.GetInstance(unit, motion.AnimationName, motion.Loop, motion.LoopDuration)));
                    break;
                case PlotRoleActions.AnimationState state:
                    Order(UnitStayInAnimationCommand.GetInstance(unit, state.AnimationName, state.Loop));
                    break;
                case PlotRoleActions.CancelAnimationState:
                    Order(UnitCancelAnimationCommand.GetInstance(unit));
                    break;
                case PlotRoleActions.Turn:
                    unit.faceDirectionManager.SetDirection(unit.Position.X - unit.faceDirectionManager.DirectionInt, true);
                    break;
                case PlotRoleActions.Dead:
                    unit.Die(null, true);
                    break;
                case PlotRoleActions.Visble show:
                    unit.equipManager.Visible = show.visible;
                    break;
                case PlotRoleActions.CastSkill cast:
                    Order(UnitCastSkillCommand.GetInstance(unit, cast.skillIndex));
                    break;
            }
        }
    }

    private void Order(UnitCommand order)
    {
        orders.Add(order);
        order.Excute();
    }

    private IEnumerator<Wait> Carry(UnitCommand order)
    {
        Order(order);
        var latest = Battle.Time + LongestOrderSeconds;
        yield return Wait.Until(() => !order.running || Battle.Time > latest);
        order.Destroy();
    }
}
