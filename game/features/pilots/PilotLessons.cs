/*
 * Builds the guided lessons that lead the player to lunch, stars, skills and talents. Each lesson
 * is a GuideGroup with a start condition and a row of commands, whose lambdas look up the open
 * pages anew at each call and give null while a page or file is closed. Conditions on the shown
 * pilot keep a command from pointing into the wrong file. The lunch lessons close with a command
 * that has only a condition, the others with a click that calls group.Finish.
 */
using Tideward.Features.Garage;
using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Pilots;

/// <summary>Lunch, stars, skills and talents.</summary>
public sealed class PilotLessons : Lessons
{
    /// <summary>
    /// The pilot whose star and skill are taught. Without her in Girls, the conditions of both
    /// lessons are false.
    /// </summary>
    private const int Mio = 12;
    /// <summary>
    /// A place in DownBtns, counted from 0, so it has to follow the order of those buttons.
    /// </summary>
    private const int TalentsButton = 3;
    private const int FirstTeam = 1;

    /// <summary>Until this stage, the way through the hangar is taught for equipment.</summary>
    private const int LunchStage = 10105;

    /// <summary>Where the words don't cover the row at whose end they point.</summary>
    private static readonly Vector2 BesideTheSkill = new(-330, 0);

    /// <summary>
    /// Each read builds new groups, and with them new captured flags for the talents lesson. The
    /// key is not the id that the group gets: 140 holds the one built with 14, and 390 the one with
    /// 40.
    /// </summary>
    public override Dictionary<int, GuideGroup> All => new()
    {
        [40] = CharacterTrain(4),
        [130] = CharacterTrain2(13),
        [140] = CharacterAddStar(14),
        [150] = CharacterSkillLearn(15),
        [390] = CharacterTalent(40),
    };

    private static CharacterUI? Pilots => OLUIPage.GetUIPage<CharacterPage>()?.ui;
    /// <summary>
    /// Null also while the page is open on its list; the targets and conditions built on it then
    /// come out as null or false.
    /// </summary>
    private static GirlInfo? PilotFile => Pilots is { IsFileOpen: true } page ? page.girlInfoPanel : null;
    private static Button? LunchButton => PilotFile?.TabOf<LevelTab>().btn_levelUp;
    private static bool IsMiosFile => PilotFile?.protoGirl.Id == Mio;
    /// <summary>
    /// True from the moment the button is held down. A closed file makes both sides null, which is
    /// not equal to true.
    /// </summary>
    private static bool IsAtLunch => PilotFile?.isEatFooting == true || LunchButton?.IsDown == true;

    private static GuideGroup CharacterTrain(int id) => PilotLesson(id, () => HasLunchFor(crew: 2), typeof(GaragePage)).With(
        ToThePage<CharacterPage>(ButtonOpenType.Pilot),
        ToTheFlagOf(IsHungry),
        ToTab<LevelTab>(() => IsHungry(PilotFile?.protoGirl.Id)),
        ToLunch(),
        new() { condition = () => IsAtLunch });

    /// <summary>The same lunch, on the way through the hangar, where only those in a team can be found.</summary>
    private static GuideGroup CharacterTrain2(int id)
    {
        // HasLunchFor is content with any hungry pilot. With the player at level 20, a team at 20
        // and a reserve at 12 it would hold, yet no cell in the hangar could be pointed at, hence
        // the check for the first team.
        var group = HangarLesson(id, () => DataTools.JudgeStageComplate(LunchStage) && HasLunchFor(crew: 3)
            && Hungry.Any(pilot => WidgetGroupTools.BattleGroupID(pilot) == FirstTeam));
        // The way begins in the hangar and ends in a pilot's file, so both pages have to count as
        // places of this lesson.
        group.conditionWindows = [typeof(GaragePage), typeof(CharacterPage)];
        return group.With(
            ToThePage<GaragePage>(ButtonOpenType.Mecha, () => Pilots is null),
            new()
            {
                direction = Direction.Right,
                condition = () => IsPlainHall && !IsHungry(Hangar?.GetRoleId()),
                target = () => Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => IsHungry(cell.Pilot))?.button.Node,
            },
            new()
            {
                direction = Direction.Top,
                condition = () => IsPlainHall && IsHungry(Hangar?.GetRoleId()),
                target = () => Hangar?.btn_equipfold.Node,
            },
            new()
            {
                condition = () => IsBarOut && IsHungry(Hangar?.GetRoleId()),
                target = () => Hangar?.garageRoleInfo.btn_pilot.Node,
            },
            new() { direction = Direction.Top, target = () => Hangar?.FindWindow<GaragePilotWin>()?.btn_grow.Node },
            ToTab<LevelTab>(() => IsHungry(PilotFile?.protoGirl.Id)),
            ToLunch(),
            new() { condition = () => IsAtLunch });
    }

    /// <summary>It begins once the player can pay for the star, so that it always ends with one.</summary>
    private static GuideGroup CharacterAddStar(int id)
    {
        var group = PilotLesson(id, () => DataTools.CheckButtonOpen(ButtonOpenType.PilotRemould)
            && DataCenter.Data.Girls.GetValueOrDefault(Mio) is { } pilot && CanPay([.. Prices.Star(pilot)]));
        // The group is kept in a variable because its own command needs group.Finish: the click on
        // the button ends the lesson.
        return group.With(
            ToThePage<CharacterPage>(ButtonOpenType.Pilot),
            ToTheFlagOf(pilot => pilot.Id == Mio),
            ToTab<StarTab>(() => IsMiosFile),
            new()
            {
                condition = () => IsMiosFile,
                target = () => PilotFile?.TabOf<StarTab>().btn_bankUp.Node,
                click = group.Finish,
            },
            Never());
    }

    private static GuideGroup CharacterSkillLearn(int id)
    {
        // A missing pilot gives null, which the pattern refuses, so no price is asked for. The
        // skill priced is the one with the lowest key, while the command below points at button 0;
        // both have to mean the same skill, or the lesson could start without the means to finish.
        var group = PilotLesson(id, () => DataTools.CheckButtonOpen(ButtonOpenType.PilotSkill)
            && DataCenter.Data.Girls.GetValueOrDefault(Mio)?.SkillLeveList.OrderBy(skill => skill.Key)
                .FirstOrDefault() is var (skill, level)
            && CanPay([.. Prices.Skill(skill, level)]));
        return group.With(
            ToThePage<CharacterPage>(ButtonOpenType.Pilot),
            ToTheFlagOf(pilot => pilot.Id == Mio),
            ToTab<SkillTab>(() => IsMiosFile),
            new()
            {
                panelOffest = BesideTheSkill,
                condition = () => IsMiosFile,
                target = () => PilotFile?.TabOf<SkillTab>().GetSkillupBtn(0).Node,
            },
            new()
            {
                direction = Direction.Top,
                hideInPopup = false,
                condition = () => IsMiosFile,
                target = () => OLUIPage.GetUIPage<SkillLvUpPage>()?.ui.skillInfoQueBtn.Node,
                click = group.Finish,
            },
            Never());
    }

    /// <summary>Shows only the way there and back: a lamp is expensive, and the player may want to light another one.</summary>
    private static GuideGroup CharacterTalent(int id)
    {
        // Whoever begins anew looks at a lamp again, before she is led back.
        var (hasLooked, hasTurned) = (false, false);
        // Read once as the group is built, while the player's level is read whenever the condition
        // is asked. Reaching the level exactly is enough.
        var opensAt = DataTools.GetSystemData<int>("天赋点系统开启等级");
        var group = PilotLesson(id, () => DataCenter.Data.User.Level >= opensAt);
        group.conditionWindows = [typeof(CharacterPage), typeof(TalentPage), typeof(TalentUnLockAlertPage)];
        group.conditionWindowsInReadyStep = [typeof(MainPage)];
        // TalentQuestion is null both before the question is opened and after it is closed, so
        // hasLooked has to tell the two apart. In the same way the file's back button is there
        // from the start, and hasTurned keeps it from being pointed at before the talents have
        // been seen.
        return group.With(
            ToThePage<CharacterPage>(ButtonOpenType.Pilot),
            new()
            {
                direction = Direction.Right,
                condition = () => Pilots is { IsFileOpen: false },
                target = () => Pilots?.loopList.Seek(0),
            },
            new() { direction = Direction.Top, target = () => PilotFile?.DownBtns[TalentsButton].Node },
            new() { direction = Direction.Buttom, target = () => Talents?.FirstIcon },
            new()
            {
                direction = Direction.Top,
                hideInPopup = false,
                target = () => TalentQuestion?.btn_cancel.Node,
                leave = () => hasLooked = true,
            },
            new()
            {
                condition = () => hasLooked && TalentQuestion is null,
                target = () => Talents?.btn_back.Node,
                leave = () => hasTurned = true,
            },
            new() { condition = () => hasTurned, target = () => PilotFile?.infoBackBtn.Node, click = group.Finish },
            Never());
    }

    private static TalentUI? Talents => OLUIPage.GetUIPage<TalentPage>()?.ui;
    private static TalentUnLockAlertUI? TalentQuestion => OLUIPage.GetUIPage<TalentUnLockAlertPage>()?.ui;

    private static GuideGroup PilotLesson(int id, Func<bool> condition, params Type[] alsoFrom) =>
        PageLesson<CharacterPage>(id, ButtonOpenType.Pilot, condition, alsoFrom);

    /// <summary>Pilots below the player's level, who can still grow.</summary>
    private static IEnumerable<ProtoGirl> Hungry => DataCenter.Data.Girls.Values.Where(IsHungry);

    /// <summary>
    /// Strictly below: with the player at level 20, a pilot at 19 is hungry and one at 20 is not.
    /// </summary>
    private static bool IsHungry(ProtoGirl pilot) => pilot.Level < DataCenter.Data.User.Level;

    /// <summary>
    /// Null, as from a closed file, matches nobody and gives false.
    /// </summary>
    private static bool IsHungry(int? pilot) => Hungry.Any(each => each.Id == pilot);

    /// <summary>
    /// The crew counts all pilots owned, not the hungry ones: for a crew of 2, one hungry pilot
    /// among two will do. No amount of lunch is asked for, unlike in PilotGrowth, which wants
    /// enough for a whole level.
    /// </summary>
    private static bool HasLunchFor(int crew) => DataTools.CheckButtonOpen(ButtonOpenType.PilotIntensify)
        && DataCenter.Data.Girls.Count >= crew && DataTools.HasItem(ItemType.PilotExp) && Hungry.Any();

    private static GuideCommand ToLunch() => new()
    {
        condition = () => IsHungry(PilotFile?.protoGirl.Id),
        target = () => LunchButton?.Node,
    };

    /// <summary>Out of another pilot's file, if need be.</summary>
    private static GuideCommand ToTheFlagOf(Predicate<ProtoGirl> whom) => new()
    {
        direction = Direction.Buttom,
        condition = () => OLUIPage.GetUIPage<CharacterPage>()?.OwnPurpose is null,
        target = () => PilotFile is not { } file ? Pilots?.GetCharacterCell(whom) : whom(file.protoGirl) ? null : file.infoBackBtn.Node,
    };

    /// <summary>
    /// Finds nothing to point at until a file is open. The condition says whose file it must be.
    /// </summary>
    private static GuideCommand ToTab<T>(Func<bool>? condition = null)
        where T : PilotTab =>
        new() { direction = Direction.Buttom, condition = condition, target = () => PilotFile?.ButtonOf<T>() };
}
