/*
 * Checks on the game's own data, without starting a fight, that foes can be told apart by ear. One
 * test holds the cries of the foes listed in the book against each other. The other collects the
 * sounds inside a monster's skills and compares them with its cry and among themselves.
 */
namespace Tideward.Tests.Battles;

/// <summary>A player can tell who is coming before she sees it.</summary>
public sealed class FoeVoiceTests : BattleTest
{
    [Fact]
    public void Every_enemy_of_the_book_has_a_voice_that_no_other_has()
    {
        var book = Path.Combine(TestContent.Repository, "content", "world", "enemies.tsv");
        var cries = DatasManager.Gets<MonsterModelData>().ToLookup(model => model.preview, model => model.cry);
        var foes = File.ReadLines(book).Skip(1).Select(line => line.Split('\t')[0]).ToList();
        // A foe without a model yields 0 and is reported along with those whose cry is 0.
        Assert.Empty(foes.GroupBy(foe => cries[foe].FirstOrDefault()).Where(same => same.Key == 0 || same.Count() > 1)
            .Select(same => $"{string.Join(", ", same)}: {same.Key}"));
    }

    /// <summary>Those whose cards tell her to listen, and how many of its skills the same sound announces.</summary>
    [Theory]
    [InlineData(2012, 1)]
    [InlineData(2114, 1)]
    [InlineData(2230, 1)]
    [InlineData(2330, 1)]
    [InlineData(2621, 2)]
    [InlineData(2723, 1)]
    [InlineData(2822, 1)]
    public void What_warns_of_a_blow_is_heard_before_that_blow_alone(int monsterID, int announced)
    {
        var monster = DatasManager.Get<MonsterData>(monsterID)!;
        // Repeats within one skill are dropped, so the count of a sound is the number of skills
        // that play it.
        var warnings = monster.MonsterSkillID
            .SelectMany(id => SoundsOf(DatasManager.TryGet1<SkillEffectData>(id)?.action).Distinct()).ToList();
        Assert.DoesNotContain(DatasManager.Get<MonsterModelData>(monster.ModelID)!.cry, warnings);
        Assert.Equal(announced, warnings.CountBy(sound => sound).Max(sound => sound.Value));
    }

    /// <summary>
    /// Descends through nested actions; a missing action gives no sounds.
    /// </summary>
    private static IEnumerable<int> SoundsOf(GameAction? action) => action switch
    {
        UnitPlaySound sound => [sound.soundId],
        ParentAction parent => parent.childActions.SelectMany(SoundsOf),
        _ => [],
    };
}
