namespace Tideward.Tests.Strength;

/// <summary>What the game says would make a team stronger is done to the letter, and compared with what it said.</summary>
public sealed class WayUpTests : LessonWalk
{
    private const int Gold = 1001, Crate = 3018, Parts = 2001, Team = 1;
    private const int BeforeTheIsles = 20101;

    /// <summary>Of what was promised.</summary>
    private const float Kept = 0.9f;

    public WayUpTests()
        : base(skipTutorial: true)
    {
        WinStoryUpTo(BeforeTheIsles);
        foreach (var item in Model.Items.Values)
            item.Num = 0;
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != StrengthLessons.SpendFirst);
    }

    private static int Power => DataTools.CombatEffectivenessValue(Team);

    [Theory]
    [InlineData(Remedy.Shells)]
    [InlineData(Remedy.Gear)]
    [InlineData(Remedy.Bench)]
    [InlineData(Remedy.Crate)]
    [InlineData(Remedy.Order)]
    public void Whoever_follows_gets_what_she_was_promised(Remedy remedy)
    {
        Have(remedy);
        var team = UnusedStrength.OfTeam(Team);
        Assert.Equal(remedy, WayUp.NextFor(team));
        var (promised, before) = (team.GainOf(remedy), Power);
        Assert.Equal(remedy is Remedy.Shells or Remedy.Gear or Remedy.Bench, promised > 0);

        OLUIPage.ShowPage<ChapterPage>();
        Settle();
        FollowAll();
        Assert.True(Power - before >= Kept * promised, $"{Power - before} of {promised} at {before}. {Way}");
        Assert.True(Heard.Count == 1, Way);
        Assert.Equal(Remedy.None, WayUp.GoingOn(UnusedStrength.OfTeam(Team)));
    }

    private void Have(Remedy remedy)
    {
        switch (remedy)
        {
            case Remedy.Shells:
                Give(Gold, 7575);
                break;
            case Remedy.Gear:
                foreach (var piece in new[] { 30011, 30012, 30013, 30014, 30081, 30082, 30083, 30084 })
                    Give(piece, 1, WidgetQualityType.SR);
                break;
            case Remedy.Bench:
                Give(5013 + 1, 1);
                break;
            case Remedy.Crate:
                Give(Crate, 2);
                break;
            case Remedy.Order:
                Give(Gold, 500);
                Give(Parts, 5);
                break;
        }
    }
}
