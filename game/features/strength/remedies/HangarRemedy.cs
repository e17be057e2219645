using Tideward.Features.Garage;
using Tideward.Map;
using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>What is done in the hangar, with one pilot of the team after the other.</summary>
public abstract class HangarRemedy : Remedy
{
    /// <summary>Where the words don't cover the power of those who go ashore.</summary>
    private static readonly Vector2 BesideTheCrew = new(-480, 0);

    public sealed override ButtonOpenType Door => ButtonOpenType.Mecha;
    public sealed override bool IsHere => Hangar is not null;

    /// <summary>It stays closed while a squad of the player is on a stage map.</summary>
    public static bool IsOpen => DataTools.CheckButtonOpen(ButtonOpenType.Mecha) && DataTools.GetFightingStageIndex() == 0;

    /// <summary>The hall shows the team that is to become stronger.</summary>
    protected bool IsAtTeam => IsNext && IsPlainHall && Hangar?.currentActiveTeam == WayUp.Team;

    /// <summary>The pilot with whom something is to be done stands in front.</summary>
    protected bool IsAtHer => IsNext && Whom(Team) is { } pilot && pilot.Id == Hangar?.GetRoleId();

    /// <summary>From the chart, from where a team is about to set out, and from the hall to the right pilot.</summary>
    protected GuideCommand[] WayToHer =>
    [
        ToTheRail(5, Door),
        new()
        {
            line = 6,
            direction = Direction.Top,
            condition = () => IsNext,
            target = () => OLUIPage.GetUIPage<ReadinessPage>()?.ui.FirstPlace,
            click = Follow,
        },
        new()
        {
            line = 7,
            direction = Direction.Top,
            panelOffest = BesideTheCrew,
            condition = () => IsNext,
            target = () => OLUIPage.GetUIPage<MapInfoPage>()?.ui.Crew is { Node.Active: true, LandsOwnTeam: true } crew
                ? crew.HangarButton.Node
                : null,
            click = Follow,
        },
        new()
        {
            line = 20,
            direction = Direction.Buttom,
            condition = () => IsNext && IsPlainHall && Hangar?.currentActiveTeam != WayUp.Team,
            target = () => Hangar?.btn_teamList[WayUp.Team - 1].button.Node,
        },
        new()
        {
            line = 22,
            direction = Direction.Right,
            condition = () => IsAtTeam && !IsAtHer,
            target = () => HerPlace?.button.Node,
        },
    ];

    /// <summary>To what she wears.</summary>
    protected GuideCommand ToHerPieces => new()
    {
        line = 25,
        direction = Direction.Top,
        condition = () => IsAtTeam && IsAtHer,
        target = () => Hangar?.btn_equipfold.Node,
    };

    protected GarageRoleCell? HerPlace => Whom(Team) is { } pilot
        ? Hangar?.garageRoleManage.Cells.FirstOrDefault(cell => cell.Pilot == pilot.Id)
        : null;

    /// <summary>With whom something is to be done.</summary>
    public abstract ProtoGirl? Whom(UnusedStrength team);
}
