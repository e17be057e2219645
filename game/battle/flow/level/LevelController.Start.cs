/*
 * Takes a battle from its covered screen to the player's control. BattleStart waits for
 * WaitForInit, sends the pilots in, lets the caption play, frees the units and calls NextNode, so
 * that the script goes on. BattleStartStepEnd is what sets the level running. If the script has an
 * enabled PlayReadyAni step, the caption and that call are left to ShowReadyAniNode, and the
 * level's time and conditions stand still until then.
 */
namespace Tideward.Battles.Flow;

// The opening: the scene appears, the pilots walk in, the caption plays, and the player gets control.
public sealed partial class LevelController
{
    private const float WalkInDistance = 20;
    private const float WalkInSpeed = 20;
    private const float WalkInSeconds = 1.5f;
    private const float EntranceDelay = 0.5f;

    /// <summary>The one story pilot who is already there.</summary>
    private const int WaitingStoryPilot = 9030;

    private bool hasGirls => Has<StagePartData.PlayerBorn>();

    /// <summary>Shows the battle once nothing covers it any more.</summary>
    public IEnumerator<Wait> WaitForInit()
    {
        // An enabled camera means that the scene is already shown, so a repeated call ends at
        // once.
        if (Battle.SceneCamera.Enabled)
            yield break;
        BattlePreloadManager.CreatePrefabPools();
        while (OLUIPage.waitForAnim > 0 || BattleInitTransition.isPlaying)
            yield return Wait.Frame;
        Game.instance.DestoryTransition();
        BattleInitTransition.instance?.Hide();
        Battle.SceneCamera.Enabled = true;
    }

    private IEnumerator<Wait> BattleStart()
    {
        yield return Wait.For(WaitForInit());
        ContinueBGM();
        Follower.MoveToBattleStartPosition();
        // The camera stays at the start position during the entrance; BattleStartStepEnd lets it
        // follow again.
        Follower.Enabled = false;
        PostProcessTweens.GlitchFadeOut(1.5f, 0.3f, 1, Node);

        var pilots = battle.unitManager.players;
        if (!UICommonData.isDefendInit && Client.MapBattleDataIndex == 0)
        {
            foreach (var pilot in pilots.Where(pilot => pilot.storyGirlIndex != WaitingStoryPilot))
                WalkIn(pilot);
        }

        // Cleared on each start, so the flag skips the entrance of one battle only.
        UICommonData.isDefendInit = false;
        var captionComesLater = Has<StagePartData.PlayReadyAni>();
        yield return captionComesLater ? Wait.Seconds(WalkInSeconds) : Wait.For(ShowReadyAni());
        foreach (var pilot in pilots)
        {
            // Undoes what Hurry set, which would otherwise last into the fight.
            pilot.moveFSM.disableAnimationSpeed = false;
            pilot.moveManager.RemoveTempSpeed(this);
        }

        Battle.SetAllUnitsControlable(true);
        if (!captionComesLater)
            BattleStartStepEnd();
        NextNode();
    }

    private void WalkIn(PlayerUnit pilot)
    {
        var equips = pilot.equipManager;
        // These pilots appear on the spot: hidden for half a second, then shown with their own
        // animation instead of a walk.
        if (equips.HasAnimationInEnyEquip("start"))
        {
            Run(equips.InVisibleForWhile(EntranceDelay, () =>
            {
                equips.PlayAnimation("start", false);
                equips.AddAnimation("idle", true);
                equips.VaildAnimation();
            }));
            return;
        }

        // Read before the pilot is moved, as it is the goal of the walk: a place at x 5 is walked
        // to from x -15.
        var place = pilot.Position;
        pilot.moveManager.Position = place - Vector3.UnitX * WalkInDistance;
        Hurry(pilot, place);
    }

    private void Hurry(PlayerUnit pilot, Vector3 place)
    {
        pilot.moveFSM.disableAnimationSpeed = true;
        pilot.moveManager.SetTempSpeed(this, WalkInSpeed);
        pilot.moveManager.MoveTo(place, true);
    }

    private IEnumerator<Wait> ShowReadyAni()
    {
        // Without a template the caption is skipped and the opening goes on.
        if (Game.Load<Template>(Client.MapBattleDataIndex == 0 ? "readyAni" : "newEnemyForce") is not { } template)
            yield break;
        var caption = template.Spawn<ReadyAni>(Node);
        var hasPlayed = false;
        caption.method += () => hasPlayed = true;
        yield return Wait.Until(() => hasPlayed);
        caption.Node.Destroy();
    }

    private IEnumerator<Wait> ShowReadyAniNode(Action? action)
    {
        // Holds level time and the judging of conditions until BattleStartStepEnd.
        isLevelRunning = false;
        Battle.SetAllUnitsControlable(false);
        yield return Wait.For(ShowReadyAni());
        Battle.SetAllUnitsControlable(true);
        BattleStartStepEnd();
        action?.Invoke();
    }

    private void BattleStartStepEnd()
    {
        // A level decided during the opening must not be set back to Running.
        if (IsOver)
            return;
        Follower.Enabled = true;
        isLevelRunning = true;
        levelStatus = LevelStatus.Running;
        battle.battleUI.isBattleStart = true;
        Battle.DispatchBattleEvent(BattleEvent.BATTLE_START);
        if (battle.currentPlayer is not { } pilot)
            return;
        Follower.SwitchFollowPlayer(pilot);
        pilot.ShowSelectLight();
        Game.PlayVoice(pilot.GirlID, (int)VoiceInner._start);
    }
}
