/*
 * Opens the result page on a made-up outcome, so that tests can vary what the page is told without
 * playing a fight. The constructor prepares the stage and a won outcome; tests replace parts of
 * it, call Show, and read from wayBack how the page was left.
 */
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Battles;

/// <summary>A test of the result page of a player who is logged in, opened without a battle before it.</summary>
public abstract class ResultPageTest : CampaignTest
{
    protected const int Prologue = 1, Salvage = 2001, Ruby = 14;

    /// <summary>
    /// Null until Exit.Return has run; then it holds whether the battle counted as won.
    /// </summary>
    protected bool? wayBack;
    protected Outcome outcome;

    protected ResultPageTest()
    {
        Stage(Prologue).SceneType = SceneType.DailyMission;
        outcome = Fought(new Exit(this));
        Script.lesson = "";
    }

    /// <summary>
    /// Looked up anew on each use, through the first battle of the stage.
    /// </summary>
    protected StagePartData Script =>
        DatasManager.Get<StagePartData>(DatasManager.Get<BattleData>(Stage(Prologue).BattleID[0])!.BattleCompileID)!;

    protected static Outcome Fought(Sortie sortie)
    {
        var team = sortie.LineUp();
        return new(sortie, team, IsWon: true) { Before = OldData.Of(sortie.Squads, team) };
    }

    protected void Show(bool isWin)
    {
        // The copy leaves the field's own IsWon untouched, so one outcome can be shown as a
        // victory or a defeat.
        OLUIPage.ShowPage<BattleEndPage>(outcome with { IsWon = isWin });
        Seconds(2);
    }

    protected sealed class Exit(ResultPageTest test) : Sortie(Stage(Prologue), Squads.Of(1))
    {
        public bool Race { get; init; }
        public bool Help { get; init; }
        public bool IsTestDrive { get; init; }
        public bool IsOneOfSeveral { get; init; }
        public float Enemies { get; init; } = 1;
        public override bool DecidesStage => !IsOneOfSeveral;
        public override float MonsterStrength => Enemies;
        public override bool IsReported => !IsTestDrive;
        public override bool IsDamageRace => Race;
        public override bool MayCallForHelp => Help;

        public override IEnumerator<Wait> Return(bool won)
        {
            // Runs only once the iterator is advanced, not when Return is called.
            test.wayBack = won;
            yield break;
        }
    }
}
