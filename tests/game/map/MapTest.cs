using Tideward.Harness.Balance.Fights.Maps;
using Tideward.Map;
using Tideward.Tests.Chapters;
using static Tideward.Data.MapBattleData;

namespace Tideward.Tests.Map;

/// <summary>A map in play without its page. Battles are over as soon as they begin.</summary>
public abstract class MapTest : CampaignTest
{
    private static readonly Dictionary<(int Stage, int Battle), MapFight> Measured = MapFight.All();

    /// <summary>A battle of a map that plays itself, so that no plan leads there which could be measured.</summary>
    private static readonly MapFight Small = new(0, 0, Seconds: 20, Harm: 10);

    private readonly List<MapPromise> promises = MapPromise.All();

    private int stage;

    protected NavController Map { get; private set; } = null!;

    protected NavPlayer Squad => Map.navPlayers[0];

    protected bool? Result { get; private set; }

    /// <summary>The battles so far, in the order in which they were fought.</summary>
    protected List<int> Fought { get; } = [];

    protected void Play(int id)
    {
        if (Map.IsAlive())
            Map.Node.Destroy();
        stage = id;
        Fought.Clear();
        Open("");
    }

    protected Vector3 Place(string name) => Map.prefabChecker.Plan.PointAt(name)!.Value;

    /// <summary>Gives a squad its route; a piece that is called by a stop's name is followed.</summary>
    protected void Send(int squad, params string[] stops)
    {
        Map.GetPlayer(squad)!.Stop();
        foreach (var stop in stops)
        {
            var target = Map.GetAI(stop) is { } prey ? new(prey.Node.Position, prey) : NavTarget.At(Place(stop));
            Map.GetPlayer(squad)!.AddNavTarget(target);
        }
    }

    /// <summary>Lets the map run until that moment of walking time, or until a squad has come to the end of its route.</summary>
    protected void Walk(float until = 300, int squad = 0)
    {
        for (var frame = 0; frame < 30_000 && Result is null && Map.navTime < until; frame++)
        {
            if (Map.workingPeriod == MapPeriod.Battle)
                Fight();
            if (IsShown<GeneralAlertPage>())
                OLUIPage.GetUIPage<GeneralAlertPage>()!.StepOn();
            if (until == 300 && Map.IsLive && Map.GetPlayer(squad) is null or { navTargets.Count: 0 })
                return;
            Frames();
            if (Map.IsLive)
                promises.ForEach(promise => promise.Look());
        }
    }

    /// <summary>What the map has shown on all ways of this test was true.</summary>
    protected void AssertPromises() =>
        Assert.Empty(promises.SelectMany(promise => promise.Faults.Select(fault => $"{promise.Words}: {fault}")));

    /// <summary>Walks a way as <see cref="MapWays"/> reads it.</summary>
    protected void Follow(string way)
    {
        foreach (var leg in MapWays.Legs(way).TakeWhile(_ => Result is null))
        {
            // Hot ground can be the end of a squad.
            if (leg.Stops is not null && Map.GetPlayer(leg.Squad) is null)
                return;
            if (leg.Stops is null)
            {
                Walk((leg.IsMoment ? 0 : Map.navTime) + leg.Seconds);
                continue;
            }

            // It has fallen on its way.
            if (Map.GetPlayer(leg.Squad) is null)
                continue;
            Send(leg.Squad, leg.Stops);
            if (!leg.GoesOn)
                Walk(squad: leg.Squad);
        }
    }

    /// <summary>Leaves the map, and opens it again from its save.</summary>
    protected void Again()
    {
        Map.Save();
        Reopen();
    }

    protected void Reopen()
    {
        Map.Node.Destroy();
        Open(NavController.RunCode);
    }

    private void Open(string runCode)
    {
        Result = null;
        Map = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        Map.Finished += won => Result = won;
        var row = Stage(stage);
        Map.LoadLevel(row, runCode);
        foreach (var told in Map.navEventTriggers.SelectMany(trigger => trigger.navEvents).OfType<NavEventIDialog>())
            HeardScenes.Note(row, told.test);
        var crews = row.RobotFighting.Cast<int>().Chunk(Math.Max(1, row.RobotFighting.GetLength(1))).ToList();
        foreach (var squad in Map.navPlayers)
        {
            if (crews.ElementAtOrDefault(squad.uniqueIndex - (row.NeedNumTeam - crews.Count)) is { } crew)
                squad.Man(crew, isFixed: true);
            else
                squad.Man(CrewOf(squad.uniqueIndex), isFixed: false);
        }

        Map.RefreshBattle();
    }

    /// <summary>Nobody is in two squads, or ground that burns would wound her twice.</summary>
    private static int[] CrewOf(int squad)
    {
        int[] first = [.. DataCenter.GetBattleGroupByIndex(1).Where(pilot => pilot > 0)];
        return [.. first.Select(pilot => pilot + squad * first.Length)];
    }

    /// <summary>
    /// There is no fighting, but every battle takes the time and the toll that real ones were measured to take, depending on what
    /// strengthens either side.
    /// </summary>
    private void Fight()
    {
        var save = NavController.navSceneData!;
        var squad = Map.GetPlayer(save.navMapData.playerIndex)!;
        foreach (var battle in save.mapBattleDatas)
        {
            var (_, _, seconds, harm) = Measured.GetValueOrDefault((stage, battle.battleIndex), Small);
            var odds = battle.enemyBuffvalues / battle.playerBuffvalues;
            Fought.Add(battle.battleIndex);
            save.navStatisticsDatas.Add(new() { time = seconds * odds });
            foreach (var pilot in squad.Pilots)
            {
                var life = Math.Max(0, squad.PercentOf(pilot) - (int)MathF.Round(harm * odds * odds));
                NavController.States[squad.KeyOf(pilot)] = new() { Hp = life };
            }

            battle.isBattleWin = squad.CurHP > 0 ? Won : Lost;
            if (squad.CurHP == 0)
                break;
        }

        Reopen();
    }
}
