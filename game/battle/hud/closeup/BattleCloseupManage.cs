/*
 * Runs one close-up at a time. ShowCloseup takes the caster, her skill and a callback and sets up
 * the first shot; OnLateStep then counts time and passes to the next shot through InitCameData,
 * and after the last one calls Complete. Each shot changes state that lives elsewhere: the camera
 * follower, the pause, the hidden or frozen units, the controls. Complete puts that back before it
 * runs the callback, so an ending must go through it.
 */
using static Tideward.Data.SkillEffectData;

namespace Tideward.Battles.Hud;

/// <summary>
/// Films a pilot's main skill: a list of shots that move the camera, hide or freeze the others, and show her cut-in.
/// </summary>
public sealed class BattleCloseupManage : Component
{
    private const float AreaFadeSeconds = 0.5f;

    /// <summary>
    /// One set serves both Hide and Freeze: GetExclusion empties and refills it, so a result handed
    /// out earlier changes with the next call.
    /// </summary>
    private readonly HashSet<BaseUnit> exclusion = [];
    private Battle battle = null!;
    private PlayerUnit playUnit = null!;
    private Skill skill = null!;
    private CloseupConfigData? configData;
    private BattleCutInUI? closeup;
    private Action? completeAction;
    private int camIndex;
    private float camTime;
    private string cutinName = "";
    /// <summary>
    /// What was last applied to the units. Hide and Freeze compare against it and act on a change
    /// alone.
    /// </summary>
    private TargetEnum disable, stop;

    public bool running { get; private set; }

    public bool closeupRight => playUnit.Direction == FaceDirectionType.Right;

    /// <summary>While the controls are hidden the caster cannot walk either.</summary>
    public bool HideMainPanel
    {
        get;
        set
        {
            // Keeps adding and removing the flag in pairs, and spares playUnit, which is null
            // until the first close-up, when false is set again.
            if (field == value)
                return;
            field = value;
            if (value)
                playUnit.stateManager.AddStateFlag(UnitStates.CanMove, this);
            else
                playUnit.stateManager.RemoveStateFlag(UnitStates.CanMove, this);
            battle.battleUI.SetMainPanelVisible(!value);
        }
    }

    private CameraEditFollow Follower => battle.cameraManager.cameraFollower;

    /// <summary>
    /// Tells of the cut-in, not of the close-up: it is false while a shot without a cut-in runs.
    /// </summary>
    public bool HasCloseup() => closeup is not null;

    public void ShowCloseup(PlayerUnit caster, Skill cast, Action? action)
    {
        // Must come before the fields are overwritten, since it cleans up with the former pilot
        // and skill and runs the former callback.
        Complete();
        battle = Battle.instance!;
        playUnit = caster;
        skill = cast;
        completeAction = action;
        configData = cast.ActionSkill?.Info.Data.closeupData;
        // Without a shot nothing starts, but the callback still runs at once, so that its owner is
        // not left waiting.
        if (configData?.cameraDatas is not [var first, ..])
        {
            Log.Error($"镜头数量不正确 {Clock.Time}");
            RunCompleteAction();
            return;
        }

        running = true;
        camIndex = 0;
        cutinName = "";
        disable = stop = TargetEnum.None;
        InitCameData(first);
    }

    /// <param name="force">Also ends a close-up that is meant to outlast its skill.</param>
    public void Close(bool force)
    {
        if (force || configData is { behaviorControl: true })
            Complete();
    }

    public void Complete()
    {
        if (!running)
            return;
        // Cleared first, so that a call to Complete from within the cleanup or the callback
        // returns at once.
        running = false;
        DestroyCutIn();
        HideMainPanel = false;

        Follower.limitCamera = true;
        Follower.zoomRate = 1;
        ReleaseCamera();
        Follower.SwitchFollowPlayer(Battle.CurrentPlayer ?? playUnit);
        Follower.StartFollow(configData!.cutinEndTime);
        battle.battleUI.SetAutoFigth(Battle.IsAutoFight, reset: true);

        Hide(TargetEnum.None);
        Freeze(TargetEnum.None);
        // Comes last because the callback may start another close-up, which the cleanup above
        // would otherwise undo.
        RunCompleteAction();
    }

    /// <summary>Does once what waits for the close-up's end, when that comes or when its cut-in asks for it earlier.</summary>
    public void RunCompleteAction()
    {
        var action = completeAction;
        // Emptied before the call, so that a callback that leads back here does not run twice, and
        // one that it sets anew is kept.
        completeAction = null;
        action?.Invoke();
    }

    protected override void OnLateStep()
    {
        if (!running)
            return;
        var shots = configData!.cameraDatas!;
        camTime += Clock.Delta;
        // The length is asked for in each frame, so a change of the steered pilot can shorten or
        // lengthen the current shot.
        if (camTime < LengthOf(shots[camIndex]))
            return;
        if (++camIndex < shots.Count)
            InitCameData(shots[camIndex]);
        else
            Complete();
    }

    /// <summary>A companion's shot may be shorter, so as not to take the camera from a player who is still steering.</summary>
    private float LengthOf(CutinCameraData shot)
    {
        var isAside = !Battle.IsAutoFight && playUnit != Battle.CurrentPlayer && shot.stop == TargetEnum.None;
        if (!isAside || shot.aiLiveTime < 0)
            return shot.liveTime + shot.tweenTime;
        // With liveTime 2, tweenTime 0.5 and aiLiveTime 1, a companion's shot lasts 1.5 seconds
        // instead of 2.5. At 0 it is still set up, but ends at the next late step.
        return shot.aiLiveTime > 0 ? shot.aiLiveTime + shot.tweenTime : 0;
    }

    private void InitCameData(CutinCameraData shot)
    {
        camTime = 0;
        // Shots in a row with the same name share one cut-in, which plays on without a restart.
        if (shot.cutinName != cutinName)
        {
            cutinName = shot.cutinName;
            DestroyCutIn();
            if (!string.IsNullOrEmpty(cutinName))
                CreateCutIn();
        }

        // Follows the change of cut-in, because DestroyCutIn resets includeCurrentPlayer, which is
        // set here.
        Aim(shot);
        Hide(shot.disable);

        // First the panel: a choice that it takes along would let time go on.
        HideMainPanel = shot.stop != TargetEnum.None;
        Freeze(shot.stop);
    }

    private void Aim(CutinCameraData shot)
    {
        var distance = shot.zoomRate > 0 ? configData!.forwardDistance : Follower.GetDefaultNearDistance(playUnit);
        // Offsets are written for a pilot who faces right: an X of 2 becomes -2 when she faces
        // left.
        var offset = (Vector3)shot.offest * new Vector3(closeupRight ? 1 : -1, 1, 1);
        Follower.zoomRate = shot.zoomRate > 0 ? shot.zoomRate : 1;
        Follower.includeCurrentPlayer = shot.includeCurrentPlayer;

        var ai = playUnit.aiManager;
        // A locked target needs a skill of that kind and at least one target. Otherwise the chosen
        // point is filmed, and without one the caster herself.
        var locksUnit = skill.ActionSkill!.Info.SkillRangeData.attackType == RangeData.AttackType.LockedTarget;
        if (shot.lockType == LockEnum.NoLock)
            Follower.SetTempFollowVector3(CameraEditFollow.baseFollowOffest + offset, distance);
        else if (shot.lockType == LockEnum.LockTarget && locksUnit && ai.skillTargets is [var target, ..])
            Follower.SetTempFollowPlayer(target, distance, offset);
        else if (shot.lockType == LockEnum.LockTarget && ai.targetPosition is { } point)
            Follower.SetTempFollowVector3(point + CameraEditFollow.baseFollowOffest + offset, distance);
        else
            Follower.SetTempFollowPlayer(playUnit, distance, offset);
        Follower.StartFollow(shot.tweenTime);
    }

    private void Hide(TargetEnum units)
    {
        if (units != disable)
            battle.unitManager.SetAllCutinHide(units != TargetEnum.None, GetExclusion(units));
        disable = units;
    }

    private void Freeze(TargetEnum units)
    {
        if (units == stop)
            return;
        stop = units;
        Battle.IsTimePaused = units != TargetEnum.None;
        battle.unitManager.SetAllTimeStop(units != TargetEnum.None, GetExclusion(units));
    }

    private HashSet<BaseUnit>? GetExclusion(TargetEnum units)
    {
        // Null spares nobody.
        if (units is not (TargetEnum.AllButSelf or TargetEnum.AllButSelfAndTargets))
            return null;
        exclusion.Clear();
        exclusion.Add(playUnit);
        if (units == TargetEnum.AllButSelf)
            return exclusion;
        foreach (var target in playUnit.aiManager.skillTargets)
            exclusion.Add(target);
        return exclusion;
    }

    private void CreateCutIn()
    {
        // If the spawn fails, the shot goes on without a picture, and shots with the same name do
        // not try again.
        closeup = Game.instance.resourcePool.Spawn(cutinName)?.Get<BattleCutInUI>();
        if (closeup is null)
            return;
        closeup.Node.SetParent(Node, keepWorld: false);
        closeup.Node.MoveToFront();
        closeup.Play(playUnit, skill, closeupRight);
        Follower.pullCamera = false;
        Follower.cutinDistance = -1;
        battle.levelController.scenery.HideFrontScene(this);
        battle.eventDispatcher.DispatchEvent(UnitEvent.CUTIN_START, playUnit);
    }

    private void DestroyCutIn()
    {
        // Without a cut-in nothing is sent, so each CUTIN_END answers a CUTIN_START.
        if (closeup is null)
            return;
        closeup.End();
        // The reference goes at once, while the picture still plays its "End" clip and then
        // despawns itself.
        closeup = null;
        if (skill.ActionSkill!.Info.SkillRangeData.duration is >= 0 and var duration)
            playUnit.skillArea?.Hide(AreaFadeSeconds, duration);
        ReleaseCamera();
        battle.levelController.scenery.ShowFrontScene(this);
        battle.eventDispatcher.DispatchEvent(UnitEvent.CUTIN_END, playUnit);
    }

    /// <summary>
    /// Complete calls this even after DestroyCutIn, since Aim may have set includeCurrentPlayer in
    /// a shot that had no cut-in.
    /// </summary>
    private void ReleaseCamera()
    {
        Follower.cutinCameraArea = null;
        Follower.cutinDistance = 0;
        Follower.includeCurrentPlayer = false;
        Follower.pullCamera = true;
    }
}
