/*
 * Open starts a transition, takes down a battle that is still running, leaves the sortie in coming
 * and spawns the stage, whose Battle.OnCreate picks it up. It then waits for the transition to
 * end, tells the story if there is one, and resets its flags. EndBattle takes the battle down,
 * then clears caches and unloads unused assets with a frame between the steps.
 */
namespace Tideward.Battles.Flow;

// The way into a battle and out of it. These routines outlive pages and the battle: run them on Game.instance.
public sealed partial class Battle
{
    private const int LaunchSound = 100100100;
    private const int LaunchedSound = 100110000;
    private const float MusicHoldSeconds = 1.25f;

    public static bool pauseStartBattleBGM { get; private set; }

    /// <summary>True from the request until the battle is visible.</summary>
    public static bool IsStarting => coming is not null;

    internal static Sortie? coming { get; set; }

    public static IEnumerator<Wait> EndBattle()
    {
        if (!HasInstance)
        {
            yield return Wait.Frame;
            yield break;
        }

        var isOver = instance.sortie.DecidesStage;
        Dismantle();
        Game.instance.resourceManager.ClearCaches(isOver ? ClearRule.All : ClearRule.WithOutBattleKeep);
        yield return Wait.Frame;
        Game.UnloadUnusedAssets();
        yield return Wait.Frame;
    }

    /// <summary>Opens the battle of a sortie that the server knows of, or need not.</summary>
    internal static IEnumerator<Wait> Open(Sortie sortie)
    {
        var origin = sortie.Origin;
        Game.Play(LaunchSound);
        var musicTime = Clock.Time + MusicHoldSeconds;
        // Kept from the start, because Dismantle and the new stage both change what HasInstance
        // answers.
        var followsBattle = HasInstance;
        var hasStory = !followsBattle && sortie.HasStory(DataTools.DialogTrigger.BeforeEnterStage);
        var inputLock = OLUIRoot.LockInput();
        pauseStartBattleBGM = true;
        try
        {
            var camera = OLUIRoot.Create().guiScreenCamera;
            yield return Wait.For(BattleInitTransition.Begin(camera, origin, followsBattle ? 1 : 0));
            if (followsBattle)
                Dismantle();
            OLUIPage.DestroyAllPage();
            Game.HaltPreLoad();
            if (!followsBattle)
                Game.instance.resourceManager.ClearCaches(ClearRule.WithOutBattleKeep);
            yield return Wait.Frame;

            if (!followsBattle)
                Game.UnloadUnusedAssets();
            // Must be set before the spawn: Battle.OnCreate throws when coming is null.
            coming = sortie;
            Game.Load<Template>(nameof(GameObjectName.Stage))!.Spawn();
            while (BattleInitTransition.isPlaying)
            {
                // Launched at 10, the hold ends on the first pass after 11.25, or in the finally
                // block if the transition is over sooner. With a story it lasts until that has
                // been told.
                pauseStartBattleBGM = hasStory || Clock.Time <= musicTime;
                yield return Wait.Frame;
            }

            // The battle is ready, and waits behind the story.
            inputLock.Dispose();
            if (hasStory)
            {
                yield return Wait.For(sortie.Tell(
                    DataTools.DialogTrigger.BeforeEnterStage, () => BattleInitTransition.instance?.Hide()));
            }
        }
        finally
        {
            // On the normal path the lock has been disposed already, so a repeat must do no harm;
            // after a failure this gives the input back.
            inputLock.Dispose();
            pauseStartBattleBGM = false;
            coming = null;
        }

        Game.Play(LaunchedSound);
    }

    /// <summary>
    /// Needs a live battle, so both callers check HasInstance first.
    /// </summary>
    private static void Dismantle()
    {
        instance.Node.Destroy();
        Game.instance.resourceManager.HaltAll();
    }
}
