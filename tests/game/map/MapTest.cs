using Tideward.Map;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Map;

/// <summary>A map in play without its page, with her first team in every squad. Battles are won as soon as they begin.</summary>
public abstract class MapTest : CampaignTest
{
    private const int Won = 1;

    private int stage;

    protected NavController Map { get; private set; } = null!;

    protected NavPlayer Squad => Map.navPlayers[0];

    protected bool? Result { get; private set; }

    /// <summary>The battles so far, in the order in which they were fought.</summary>
    protected List<int> Fought { get; } = [];

    protected void Play(int id)
    {
        stage = id;
        Open("");
    }

    protected Vector3 Place(string name) => Map.prefabChecker.Plan.Places[name];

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
            if (until == 300 && Map.IsLive && Map.GetPlayer(squad) is null or { navTargets.Count: 0 })
                return;
            Frames();
        }
    }

    /// <summary>Leaves the map, and opens it again from its save.</summary>
    protected void Again()
    {
        Map.Save();
        Map.Node.Destroy();
        Open(NavController.RunCode);
    }

    private void Open(string runCode)
    {
        Map = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        Map.Finished += won => Result = won;
        Map.LoadLevel(Stage(stage), runCode);
        foreach (var squad in Map.navPlayers)
            squad.Man([.. DataCenter.GetBattleGroupByIndex(1).Where(pilot => pilot > 0)], isFixed: false);
        Map.RefreshBattle();
    }

    private void Fight()
    {
        foreach (var battle in NavController.navSceneData!.mapBattleDatas)
        {
            battle.isBattleWin = Won;
            Fought.Add(battle.battleIndex);
        }

        Map.Node.Destroy();
        Open(NavController.RunCode);
    }
}
