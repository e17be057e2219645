using Tideward.Features.Garage;
using Tideward.Features.Pilots;
using Tideward.Tests.Chapters;

namespace Tideward.Tests;

/// <summary>
/// Does whatever the lessons ask, page after page and stage after stage, in lives that players really lead. No lesson may cover
/// what it points at, take what the player has just won, or call for something that can't be done.
/// </summary>
public sealed class LessonWalkTests : LessonWalk
{
    /// <summary>So many call even a player who has nothing left.</summary>
    private const int LeastLessons = 10;

    private const int WorksOpen = 10106, HarbourOpens = 20107;

    /// <summary>After each of them something opens.</summary>
    private static readonly int[] Milestones =
        [4, 10101, 10102, 10103, 10104, 10105, 10106, 10107, 10108, 20107, 30107];

    /// <summary>Everybody has been taught these in the first battles.</summary>
    private static readonly int[] Taught = [ChapterLessons.FirstSortie, ChapterLessons.FirstBounty];

    public enum Life
    {
        /// <summary>The player has what the stages bring.</summary>
        Plain,

        /// <summary>The player has spent everything.</summary>
        Poor,

        /// <summary>The player can pay for anything.</summary>
        Rich,

        /// <summary>The player has found everything by herself, and used it.</summary>
        Ahead,
    }

    [Theory]
    [InlineData(Life.Plain)]
    [InlineData(Life.Poor)]
    [InlineData(Life.Rich)]
    [InlineData(Life.Ahead)]
    public void Every_lesson_can_be_followed_to_its_end_or_keeps_silent(Life life)
    {
        GuideManager.Start();
        foreach (var lesson in GuideManager.instance!.groups.Where(lesson => Taught.Contains(lesson.id)))
            lesson.Restore(lesson.commands.Count);
        foreach (var milestone in Milestones)
        {
            WinStoryUpTo(milestone);
            BeginAt($"\n{milestone}:");
            if (milestone == HarbourOpens)
                Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
            if (milestone == WorksOpen)
                GiveOldPiece();
            Live(life);
            Action[] doors =
            [
                () => OLUIPage.ShowPage<MainPage>(),
                () => OLUIPage.ShowPage<ChapterPage>(),
                OpenHangar,
                OpenStrangersFile,
            ];
            foreach (var door in doors)
            {
                OLUIPage.DestroyAllPage();
                door();
                Settle();
                FollowAll();
            }
        }

        Assert.True(Heard.Count >= LeastLessons, Way);
    }

    private static bool IsOpen(ButtonOpenType feature) => DataTools.CheckButtonOpen(feature);

    private void Live(Life life)
    {
        switch (life)
        {
            case Life.Poor:
                foreach (var item in Model.Items.Values)
                    item.Num = 0;
                break;
            case Life.Rich:
                foreach (var item in new[] { 1001, 1003, 2001, 2002, 2003, 2004, 2005, 2008, 3001, 3003, 3004, 3010, 3011, 6012 })
                    Give(item, 5000);
                break;
            case Life.Ahead when IsOpen(ButtonOpenType.Mecha):
                foreach (var pilot in Model.Girls.Values.Where(pilot => !IsAway(pilot)).ToList())
                    Do(ServerManager.AutoEquip(pilot.WidgetGroupId));
                break;
        }
    }

    /// <summary>One that nobody needs, and that the player has looked at.</summary>
    private void GiveOldPiece()
    {
        const int rivetGun = 30021;
        Give(rivetGun, 1);
        LocalUserStorage.RemoveProtoWidget(Model.Widgets.Values.First(piece => piece.WidgetConfigId == rivetGun));
    }

    private static bool IsAway(ProtoGirl pilot) => WidgetGroupTools.GetWidgetGroup(pilot) is { IsExpedition: true };

    private void OpenHangar()
    {
        if (!IsOpen(ButtonOpenType.Mecha))
            return;
        OLUIPage.ShowPage<GaragePage>();
        Settle();
        if (ScreenQuery.Find("Place2/taken").Any())
            Tap("Place2/taken");
    }

    private void OpenStrangersFile()
    {
        if (!IsOpen(ButtonOpenType.Pilot))
            return;
        OLUIPage.ShowPage<CharacterPage>();
        Settle();
        var other = Model.Girls.Keys.Last(pilot => pilot != 12);
        if (Reachable($"Pilot{other}") is { } flag)
            Hand.Tap(flag);
        Settle();
    }
}
