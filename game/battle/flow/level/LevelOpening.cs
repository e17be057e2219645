/*
 * Brings a battle from its covered loading state to the moment when the level runs. BattleStart
 * waits for WaitForInit, lets the pilots walk in, shows the caption and ends in
 * BattleStartStepEnd, which sets the level running. If the script has a PlayReadyAni step, caption
 * and final step are left to ShowReadyAniNode, and BattleStart just hands over control and moves
 * the script on.
 */
namespace Tideward.Battles.Flow;

/// <summary>The scene appears, the pilots walk in, the caption plays, and the player gets control.</summary>
internal sealed class LevelOpening(LevelController level)
{
    private const float WalkInDistance = 20;
    private const float WalkInSeconds = 1.5f;
    private const int ArrivalSound = 305001400;

    /// <summary>The one story pilot who is already there.</summary>
    private const int WaitingStoryPilot = 9030;

    /// <summary>Shows the battle once nothing covers it any more.</summary>
    public static IEnumerator<Wait> WaitForInit()
    {
        // The enabled camera is the sign that this work is done, so the story, the ending and the
        // opening can all wait here and pass at once later. It is therefore switched on last.
        if (Battle.SceneCamera.Enabled)
            yield break;

        // Gathering all that a battle can show takes a frame of its own, between those that build the pilots and the picture.
        yield return Wait.Frame;
        BattlePreloadManager.CreatePrefabPools();
        yield return Wait.Frame;
        while (OLUIPage.waitForAnim > 0 || BattleInitTransition.isPlaying || Battle.IsStarting)
            yield return Wait.Frame;
        Game.instance.DestoryTransition();
        BattleInitTransition.instance?.Hide();
        Battle.SceneCamera.Enabled = true;
    }

    public IEnumerator<Wait> BattleStart()
    {
        yield return Wait.For(WaitForInit());
        level.ContinueBGM();
        level.Follower.MoveToBattleStartPosition();
        // The camera rests at the start position until BattleStartStepEnd enables the follower
        // again.
        level.Follower.Enabled = false;
        PostProcessTweens.GlitchFadeOut(1.5f, 0.3f, 1, level.Node);

        var pilots = Battle.instance.unitManager.players;
        if (Battle.instance.sortie.WalksIn)
        {
            // A pilot placed at X 100 starts from 80 and walks to 100.
            foreach (var pilot in pilots.Where(pilot => pilot.storyGirlIndex != WaitingStoryPilot))
                pilot.Enter(from: pilot.Position - Vector3.UnitX * WalkInDistance, to: pilot.Position);
            Game.Play(ArrivalSound, Battle.CurrentPlayer?.Node);
        }

        var captionComesLater = level.Has<StagePartData.PlayReadyAni>();
        yield return captionComesLater ? Wait.Seconds(WalkInSeconds) : Wait.For(ShowReadyAni());
        pilots.ForEach(pilot => pilot.RemoveStartMovie());
        Battle.SetAllUnitsControlable(true);
        if (!captionComesLater)
            BattleStartStepEnd();
        level.NextNode();
    }

    public IEnumerator<Wait> ShowReadyAniNode(Action? action)
    {
        level.isLevelRunning = false;
        Battle.SetAllUnitsControlable(false);
        yield return Wait.For(ShowReadyAni());
        Battle.SetAllUnitsControlable(true);
        BattleStartStepEnd();
        action?.Invoke();
    }

    private IEnumerator<Wait> ShowReadyAni()
    {
        // Without a template the caption is skipped and the battle starts anyway. With one, the
        // wait has no time limit: it ends when ReadyAni.Close invokes the handler.
        if (Game.Load<Template>(Battle.instance.sortie.Round == 0 ? "readyAni" : "newEnemyForce") is not { } template)
            yield break;
        var caption = template.Spawn<ReadyAni>(level.Node);
        var hasPlayed = false;
        caption.method += () => hasPlayed = true;
        yield return Wait.Until(() => hasPlayed);
        caption.Node.Destroy();
    }

    /// <summary>
    /// A level that was decided during the caption must not be set back to Running, so this leaves
    /// early. BATTLE_START goes out even if there is no current pilot to follow.
    /// </summary>
    private void BattleStartStepEnd()
    {
        if (level.IsOver)
            return;
        level.Follower.Enabled = true;
        level.isLevelRunning = true;
        level.levelStatus = LevelStatus.Running;
        Battle.instance.battleUI.isBattleStart = true;
        Battle.instance.eventDispatcher.DispatchEvent(BattleEvent.BATTLE_START);
        if (Battle.instance.currentPlayer is not { } pilot)
            return;
        level.Follower.SwitchFollowPlayer(pilot);
        pilot.marks.ShowSelectLight();
        Game.PlayVoice(pilot.GirlID, (int)VoiceInner._start);
    }
}
