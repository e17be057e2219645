using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>Asks for so many battles of each fighter, by the teams of these saved games in turn.</summary>
/// <param name="Fighters">With the wins that are expected of each: as soon as it is plain whether they are met, no more are fought.</param>
internal sealed record TrialQuestion(StageAtLevel Stage, int Battles, Expected[] Fighters, string[] Saves)
{
    /// <summary>Added to every pilot, to see what training would be worth.</summary>
    public int ExtraLevels { get; init; }

    /// <summary>Whether each team fights as if it had the power that the stage asks for.</summary>
    public bool IsFitted { get; init; }

    /// <summary>What scripted hands have told the others.</summary>
    public GroupActionMode Order { get; init; } = GroupActionMode.Normal;

    /// <summary>What a beginner does in obedience to a hint.</summary>
    public string Deed { get; init; } = "";

    /// <summary>So many battles have been fought before.</summary>
    public int Fought { get; init; }
}

internal sealed record Expected(Fighter Fighter, Wins Wins);

/// <summary>A stage's battles by fighter, the levels of one of its teams, their mean power, and the reward for a win.</summary>
internal sealed record TrialResult(string Stage, string Team, int Power, string Pay, Dictionary<Fighter, List<FoughtBattle>> Battles);

/// <summary>Lets the teams of saved games fight a stage over and over.</summary>
internal sealed class StageTrial : Battleground
{
    private const int FirstTeam = 1;

    private readonly Dictionary<string, byte[]> answers = [];
    private StageAtLevel stage;
    private List<ProtoGirl> pilots = [];

    /// <param name="save">The folder of a saved game. Without one only the story's pilots can fight.</param>
    public StageTrial(StageAtLevel stage, string? save)
        : this()
    {
        Face(stage);
        if (save is not null)
            Enter(save);
    }

    /// <summary>A trial of any stages, each of which it has to <see cref="Face"/> before somebody fights.</summary>
    public StageTrial()
    {
    }

    /// <summary>The average level of the player's pilots when they come here.</summary>
    public int Level => (int)pilots.Average(pilot => pilot.Level);

    /// <summary>The average level of the pieces that they wear.</summary>
    public int MechaLevel =>
        (int)pilots.Average(pilot => WidgetGroupTools.GetWidgetDictionary(pilot)!.Values.Average(piece => piece.Level));

    private static DataCenter_Data Model => DataCenter.Data;

    public void Face(StageAtLevel next)
    {
        stage = next;
        SkipStory();
    }

    /// <summary>From now on the team of this saved game fights.</summary>
    /// <param name="save">Its folder, and after a <c>#</c> what all carry in place of their weapons.</param>
    public void Enter(string save)
    {
        DataCenter.Reset();
        if (!answers.TryGetValue(save, out var answer))
            answers[save] = answer = SavedRoad.Open(save.Split('#')[0], save.Split('#').ElementAtOrDefault(1));
        DataCenter.Receive(ProtoUtils.Decode<ResponseOperation>(answer));
        SkipStory();
        if (stage.Row.SceneType is not (SceneType.StoryMission or >= SceneType.RevozudShadow))
            Model.protoAreaMission[stage.Id] = new() { Id = stage.Id, MissionLevel = Model.User.Level };
        pilots = [.. DataCenter.GetFightingProtoGirs().OfType<ProtoGirl>()];
    }

    /// <param name="strength">So many times as strong as they are do the pilots fight.</param>
    public TrialSortie Sortie(Squads squads, float strength = 1) => new ScaledSortie(stage.Row, squads, 0, strength);

    public string Team => string.Join(' ', pilots.Select(pilot => pilot.Level));

    /// <summary>Who fights with what.</summary>
    public string Arms => string.Join(", ", pilots.Select(pilot =>
        $"{DatasManager.Get<GirlData>(pilot.Id)!.EnglishName} {ArmOf(pilot)}"));

    public int Power => DataTools.CombatEffectivenessValue(FirstTeam);

    /// <summary>How often the player has lost here before. The game then helps her.</summary>
    public int Losses { set => Model.Stages[stage.Id].Losses = value; }

    public TrialResult Run(TrialQuestion asked)
    {
        Face(asked.Stage);
        (Order, Deed) = (asked.Order, asked.Deed);
        var outcomes = asked.Fighters.ToDictionary(each => each.Fighter, _ => new List<FoughtBattle>());
        List<int> powers = [];
        for (var battle = asked.Fought; ; battle++)
        {
            var doubtful = Array.FindAll(asked.Fighters, each => !each.Wins.AreSettled(outcomes[each.Fighter], asked.Battles));
            if (doubtful is [])
                break;
            Enter(asked.Saves[battle % asked.Saves.Length]);
            pilots.ForEach(pilot => pilot.Level += asked.ExtraLevels);
            powers.Add(Power);
            var sortie = Sortie(Squads.Of(FirstTeam), asked.IsFitted ? (float)stage.PowerAsked() / Power : 1);
            foreach (var (fighter, _) in doubtful)
                outcomes[fighter].Add(Fight(fighter, seed: battle + 1, sortie, FoughtBattle.Of));
        }

        return new(
            stage.Title, Team, (int)powers.Take(asked.Saves.Length).Average(),
            $"{stage.Values.UserEXP} exp, {stage.Values.GoldReward} gold", outcomes);
    }

    /// <summary>
    /// Fights everything that the stage holds, as if the player's team were so many times stronger. On a map it meets one squad
    /// after the other, and the one that the map is about last.
    /// </summary>
    /// <param name="alone">One of its battles, to fight no other; 0 for all.</param>
    /// <param name="watch">Sees each of their frames.</param>
    public FoughtBattle FightThrough(Fighter fighter, int seed, float strength, int alone = 0, Action<Battle>? watch = null)
    {
        var squads = Squads.Of(FirstTeam);
        FoughtBattle? outcome = null;
        foreach (var battle in alone > 0 ? [alone] : stage.Row.BattleID.Skip(1).Append(stage.Row.BattleID[0]))
        {
            outcome = Fight(fighter, seed, new ScaledSortie(stage.Row, squads, battle, strength), judged =>
            {
                squads = squads with { States = Outcome.Of(judged, isWon: true).Pilots };
                return FoughtBattle.Of(judged);
            }, watch);

            // The last two may fall together.
            if (outcome.Life == 0)
                outcome = outcome with { IsWon = false };
            if (!outcome.IsWon)
                break;
        }

        return outcome!;
    }

    private void SkipStory()
    {
        TrialSortie.SkipStory(stage.Row);
        if (stage.BossLevel > 0)
            Model.protoWeeklyStages[stage.Id] = new() { Id = stage.Id, MaxStartCount = stage.BossLevel - 1 };
    }

    private static EquipSubType ArmOf(ProtoGirl pilot)
    {
        var weapon = WidgetGroupTools.GetWidgetDictionary(pilot)![WidgetType.Weapon];
        return DatasManager.Get<WidgetData>(weapon.WidgetConfigId)!.EquipSubType;
    }

    private sealed class ScaledSortie(StageData stage, Squads squads, int battleId, float strength)
        : TrialSortie(stage, squads, battleId)
    {
        public override float PilotStrength => strength;
    }
}
