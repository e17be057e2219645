using System.Text.RegularExpressions;
using Tideward.Features.Lottery;

namespace Tideward.Debugging;

/// <summary>The commands of the <see cref="GameConsole"/>.</summary>
public static partial class ConsoleCommands
{
    private const int SampleBuff = 990002;
    private const float MonsterDistance = 15;
    private const int Texts = 50;

    /// <summary>Each can be called by its number alone.</summary>
    private static readonly string[] DefaultCommands =
        ["Failed()", "Win()", "SetLogFilter(Log)", "SetLogFilter(Error)", $"AddBuffToPlayer({SampleBuff})"];

    private static readonly Dictionary<string, Action<string[]>> Commands = new()
    {
        ["Failed"] = _ => RunningBattle.levelController.CallFailFunc(),
        ["Win"] = _ => RunningBattle.battleUI.Win(),
        ["SetLogFilter"] = SetLogFilter,
        ["SetLogEnabled"] = SetLogEnabled,

        // The settings page does it. Lines that still ask for it are no mistake.
        ["SetQuality"] = _ => { },
        ["GoToBattle"] = parameters => GoToBattle(int.Parse(parameters[0]), parameters.ElementAtOrDefault(1)?.Trim() ?? ""),
        ["AddBuffToPlayer"] = AddBuffToPlayer,
        ["CreateMonster"] = parameters => CreateMonster(int.Parse(parameters[0])),
        ["CreateTexts"] = _ => CreateTexts(),
        ["LuckDraw"] = parameters => LuckDraw(int.Parse(parameters[0])),

        // Until the server answers next, the pages show a player who has everything.
        ["CreateDummyDatas"] = _ => DummyData.CreateDummyDatas(DataCenter.Data).CreateData(),
    };

    public static string Names { get; } = string.Join("、", Commands.Keys);

    private static Battle RunningBattle =>
        Battle.HasInstance ? Battle.instance : throw new InvalidOperationException("No battle is running.");

    /// <summary>Runs the command that stands anywhere in the line. False when there is none, or when it failed.</summary>
    public static bool ExcuteCommand(string cmd)
    {
        if (int.TryParse(cmd, out var number) && number >= 0 && number < DefaultCommands.Length)
            cmd = DefaultCommands[number];
        var call = Call().Match(cmd);
        if (!Commands.TryGetValue(call.Groups["Method"].Value, out var command))
            return false;
        try
        {
            command(call.Groups["Params"].Value.Split(','));
            return true;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, cmd);
            return false;
        }
    }

    [GeneratedRegex(@"(?<Method>\w+)\((?<Params>.*)\)")]
    private static partial Regex Call();

    private static void SetLogFilter(string[] parameters)
    {
        if (parameters is [var category, var level, ..])
            GameLogManager.Instance.SetLogType(Enum.Parse<GameLogType>(category), ParseLevel(level));
        else
            GameLogManager.Instance.FilterLogType = ParseLevel(parameters[0]);
    }

    private static LogLevel ParseLevel(string name) => name.Trim() == "Log" ? LogLevel.Info : Enum.Parse<LogLevel>(name);

    private static void SetLogEnabled(string[] parameters)
    {
        if (parameters is [var category, var isOn, ..])
            GameLogManager.Instance.SetEnabled(Enum.Parse<GameLogType>(category), bool.Parse(isOn));
        else
            GameLogManager.Instance.logEnabled = bool.Parse(parameters[0]);
    }

    /// <summary>
    /// Sends the pilots of the present battle, or else the player's first team. No server is asked, so that a stage can be tried
    /// before anything leads to it.
    /// </summary>
    /// <param name="kind">"Battle" or "Script" if the number is that of one, which no stage need name.</param>
    private static void GoToBattle(int id, string kind)
    {
        var (battle, script) = (kind == "Battle" ? id : 0, kind == "Script" ? id : 0);
        var stage = battle + script > 0 ? TrialSortie.AnyStage : DatasManager.TryGet1<StageData>(id);
        if (stage is null || (battle > 0 && !DatasManager.Has<BattleData>(battle)))
            throw new InvalidOperationException($"There is no {(battle > 0 ? "battle" : "stage")} {id}.");
        var squads = Battle.HasInstance ? Battle.instance.sortie.Squads : Squads.Of(1);
        var hasPages = DataCenter.Data.User is not null;
        var sortie = hasPages ? new TrialSortie(stage, squads, battle) : new TrialBattle.Again(stage, squads, battleId: battle);
        sortie.Take(script);
        Game.instance.Run(Battle.StartBattle(sortie));
    }

    private static PlayerUnit Pilot =>
        RunningBattle.currentPlayer ?? throw new InvalidOperationException("Nobody is under the player's control.");

    /// <summary>An enemy comes in front of the pilot, and looks where she looks.</summary>
    private static void CreateMonster(int id)
    {
        var (battle, pilot) = (RunningBattle, Pilot);
        var properties = battle.levelController.GetMonsterGongshi(id)
            ?? throw new InvalidOperationException($"There is no monster {id}.");
        var isLeft = pilot.Direction == FaceDirectionType.Left;
        var point = new ChuguaiData.Monsters.BornPoint
        {
            monsterID = id,
            camp = Camp.Evil,
            DispearOnDead = DisappearMode.Yes,
            FaceDirection = isLeft ? BornFacing.Left : BornFacing.Right,
        };
        battle.unitManager.LoadMonster(
            point, "", pilot.Position + Vector3.UnitX * (isLeft ? -MonsterDistance : MonsterDistance), properties,
            new StartMovieData { BornAction = StartMovieType.Default }, monster => monster?.Show());
    }

    /// <summary>Many numbers at once over the pilot, to see what they cost.</summary>
    private static void CreateTexts()
    {
        var pilot = Pilot;
        for (var made = 0; made < Texts; made++)
        {
            var offset = new Vector3(Whim.Range(-15, 15), Whim.Range(-10, 10), 0);
            FloatText.Create(FloatText.FloatTextType.WHITE, pilot, offset, Vector3.UnitY, 1, Color.White)
                ?.text.SetNumber(Whim.Range(1000, 9_999_999));
        }
    }

    /// <summary>So many prizes turn up on the page of a lottery, and cost nothing.</summary>
    private static void LuckDraw(int count)
    {
        var pool = World.Roots.SelectMany(root => root.GetAllBelow<LuckDraw>()).FirstOrDefault()
            ?? throw new InvalidOperationException("No pool of prizes is open.");
        pool.moniLuckDraw(count);
    }

    private static void AddBuffToPlayer(string[] parameters)
    {
        // Two more numbers may follow. They mean nothing, but a slip in them is one in the line.
        var numbers = parameters.Take(3).Select(int.Parse).ToArray();
        var pilot = Pilot;
        var source = new SourceData { sourceType = SourceType.Other };
        if (pilot.buffManager.Add(numbers[0], pilot.Entity, source) is null)
            throw new InvalidOperationException($"The pilot does not take the buff {numbers[0]}.");
    }
}
