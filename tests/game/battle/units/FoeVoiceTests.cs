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
        Assert.Empty(foes.GroupBy(foe => cries[foe].FirstOrDefault()).Where(same => same.Key == 0 || same.Count() > 1)
            .Select(same => $"{string.Join(", ", same)}: {same.Key}"));
    }
}
