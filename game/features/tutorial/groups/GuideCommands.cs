namespace Tideward.Features.Tutorial;

/// <summary>The lessons of the game. Their steps only point: the player's own taps do the work, through the pages.</summary>
public static partial class GuideCommands
{
    public const int FirstSortie = 2, FirstBounty = 17, FirstPersonalStory = 22;

    /// <summary>How long a lesson of another page calls the player away from the chart, or from her work in the base.</summary>
    private const float CallSeconds = 15;

    private const float LookSeconds = 0.5f;

    /// <summary>The first group that may run is the one shown. The ids are the keys of the progress on the server.</summary>
    public static void Create(List<GuideGroup> groups) => groups.AddRange(
        ChangeWeapon(1), Chapter(FirstSortie), ChangeSuit(3), CharacterTrain(4), AddPlayer(5), ChangeWeapon2(6), Package(7),
        RecruitWidget(8), RecruitWidget2(9), AddPlayer2(10), RecruitCharapter(11), AddPlayer3(12), CharacterTrain2(13),
        CharacterAddStar(14), CharacterSkillLearn(15), SevenDays(16), GotoMap(FirstBounty), MapBattle(18), MapBattle2(19),
        UpgradeWeapon(20), SecordTeam(21), Chapter3(FirstPersonalStory), RecruitWidget3(23), Chapter2(25), GotoMap2(26),
        AutoBattle(27), MapBattle3(28), AbilityTest1(37), AbilityTest2(38), BattleEndTip(39),
        BaseCar1(29), BaseCar2(30), BaseCar3(31), BaseCar4(32), BaseCar5(33), BaseCar6(34), BaseCar7(35),
        UpgradeWeapon2(36), CharacterTalent(40), AbilityTest3(41), Expedition(24));

    /// <summary>One for all lessons, so that they don't call one after the other.</summary>
    private static readonly Func<bool> IsChartNew = ForAWhileAfter(() => Chart);

    /// <summary>Keeps the group open while its last real step shows, so that only that step's action ends it.</summary>
    private static GuideCommand Never() => new() { condition = () => false };

    /// <summary>A step without a text of its own uses that of its <see cref="GuideLineData"/>.</summary>
    private static GuideGroup With(this GuideGroup group, params GuideCommand[] commands)
    {
        foreach (var command in commands)
        {
            group.AddCommand(command);
            if (command.text == "" && GuideLineData.Of(group.id, command.step) is { } line)
                (command.text, command.icon, command.face) = (line.Text, line.Speaker, line.Face);
        }

        return group;
    }

    /// <summary>
    /// A lesson on a page behind the menu bar. It waits for its door, and calls the player from the home page and the chart, also
    /// back to a lesson that she has begun.
    /// </summary>
    private static GuideGroup PageLesson<T>(int id, ButtonOpenType door, Func<bool> condition, params Type[] alsoFrom)
        where T : OLUIPage
    {
        // Most lessons look through all that she owns, which need not be done at every check.
        var (asked, isTimely) = (float.NegativeInfinity, false);
        var isNewAtHome = ForAWhileAfter(() => OLUIPage.IsUIPageActive(typeof(MainPage)));
        return new(id)
        {
            conditionWindows = [typeof(T)],
            conditionWindowsInReadyStep = [typeof(MainPage), typeof(ChapterPage), .. alsoFrom],
            readyStep = int.MaxValue,
            blackScreenCondition = () => isNewAtHome() || !OLUIPage.IsUIPageActive(typeof(MainPage)),
            condition = () =>
            {
                if (Clock.RealTime - asked > LookSeconds)
                    (asked, isTimely) = (Clock.RealTime, DataTools.CheckButtonOpen(door) && condition());
                return isTimely;
            },
        };
    }

    /// <summary>
    /// The first step of a lesson on a page behind the menu bar. On the chart it lets the player be after a while: she may want
    /// to fight on.
    /// </summary>
    private static GuideCommand ToThePage<T>(ButtonOpenType door, Func<bool>? condition = null)
        where T : OLUIPage
    {
        return new()
        {
            hideInEventDisable = false,
            condition = () => (IsChartNew() || Chart is null) && OLUIPage.GetUIPage<T>() is null && condition?.Invoke() != false,
            target = () => MenuBar.instance?.GetButton(door),
        };
    }

    /// <summary>Whether what she looks at has only just changed.</summary>
    private static Func<bool> ForAWhileAfter(Func<object?> look)
    {
        object? seen = null;
        var since = 0f;
        return () =>
        {
            if (look() is var now && !Equals(now, seen))
                (seen, since) = (now, Clock.RealTime);
            return Clock.RealTime - since < CallSeconds;
        };
    }
}
