/*
 * Places mecha in the fighting teams and the support team, and decides which pilot sits in which
 * mecha. The placing itself is done by TeamBays on lists of mecha ids, which Teams.Arrange and
 * Teams.ArrangeSupport supply. A pilot and her mecha point at each other through WidgetGroupId and
 * GirlId, and both sides must change together. Checks for being out or away come before the change
 * they guard.
 */
namespace Tideward.Server;

/// <summary>Who fights beside whom, and in which mecha.</summary>
[Operations]
internal static class TeamOperations
{
    private const int FightingTeams = DataCenter.FightingTeams;

    public static void Embattle(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var (team, bay) = (request.I32_2, request.I32_3);
        // Requests number the teams from 1 and the lists start at 0, hence team - 1 below: team 1
        // is entry 0.
        Refusal.If(team is < 1 or > FightingTeams || !IsBay(bay), ErrorCode.ParamError);
        // Taking a mecha out of its team skips this check, while putting it into a bay does not.
        if (bay != TeamBays.TakeOut)
            Teams.RefuseIfAway(pilot, player.MechaOf(pilot));
        Teams.Arrange(player, teams => TeamBays.Place(teams, team - 1, pilot.WidgetGroupId, bay));
    }

    public static void FriendEmbattle(Player player, RequestOperation request)
    {
        Refusal.If(!IsBay(request.I32_2), ErrorCode.ParamError);
        var mecha = player.All<ProtoGirl>().Require(request.I32_1).WidgetGroupId;
        // The support team is a single list. It is wrapped as the one entry of a list of teams so
        // that Place can serve both cases, and [0] unwraps the result.
        Teams.ArrangeSupport(player, bays => TeamBays.Place([bays], 0, mecha, request.I32_2)[0]);
    }

    public static void AutoDeployBattleGroup(Player player, RequestOperation request)
    {
        var (team, ids) = (request.I32_1, request.Str_Array ?? []);
        Refusal.If(team is < 1 or > TeamBays.SupportTeam || ids.Length is < 1 or > DataCenter.TeamPlaces, ErrorCode.ParamError);
        // The same mecha named twice would fill two places of one team.
        Refusal.If(ids.Distinct().Count() < ids.Length, ErrorCode.ParamError);
        // The loop ends before anything is arranged, so one unknown or absent mecha refuses the
        // whole team and leaves the old one standing.
        foreach (var mecha in ids.Select(player.All<ProtoWidgetGroup>().Require))
            Teams.RefuseIfAway(player.All<ProtoGirl>().Require(mecha.GirlId), mecha);
        if (team == TeamBays.SupportTeam)
            Teams.ArrangeSupport(player, bays => TeamBays.Form([bays], 0, ids)[0]);
        else
            Teams.Arrange(player, teams => TeamBays.Form(teams, team - 1, ids));
    }

    /// <summary>Two pilots exchange mecha. Teams are lists of mecha, so the places stay the same and the pilots change.</summary>
    public static void ChangeGirlInWidgetGroup(Player player, RequestOperation request)
    {
        var mecha = player.All<ProtoWidgetGroup>().Require(request.Str_1);
        var comes = player.All<ProtoGirl>().Require(request.I32_1);
        var goes = player.All<ProtoGirl>().Require(mecha.GirlId);
        var other = player.MechaOf(comes);
        // The pilot already sits in this mecha. Returning here also keeps its activation, which
        // the exchange below would clear.
        if (mecha == other)
            return;

        Teams.RefuseIfOut(player, mecha);
        Teams.RefuseIfOut(player, other);
        // The second check applies to both pairs as soon as one of the two mecha belongs to a
        // team; 0 stands for no team. It runs before the exchange, while each pilot is still
        // matched with her old mecha.
        if (mecha.BattleGroupId != 0 || other.BattleGroupId != 0)
        {
            Teams.RefuseIfAway(comes, other);
            Teams.RefuseIfAway(goes, mecha);
        }

        (mecha.GirlId, other.GirlId) = (comes.Id, goes.Id);
        (comes.WidgetGroupId, goes.WidgetGroupId) = (mecha.Id, other.Id);
        (mecha.IsActivated, other.IsActivated) = (false, false);
        // Power follows once both links are exchanged and both activations cleared. To have the
        // suits active again, ActivateWidgetGroup must be called, which tests them anew.
        Power.Update(player, comes);
        Power.Update(player, goes);
    }

    public static void ActivateWidgetGroup(Player player, RequestOperation request)
    {
        var mecha = player.All<ProtoWidgetGroup>().Require(request.Str_1);
        Teams.RefuseIfOut(player, mecha);
        // Wearing the suit is required for switching on; switching off passes without it.
        Refusal.If(request.Bool_1 && !player.WearsOwnSuit(mecha), ErrorCode.NotEquipedSamePart);
        mecha.IsActivated = request.Bool_1;
        Power.Update(player, player.All<ProtoGirl>().Require(mecha.GirlId));
    }

    /// <summary>
    /// Bays run from 0 to TeamPlaces - 1, and TakeOut is the lowest value accepted, so it passes
    /// here as well.
    /// </summary>
    private static bool IsBay(int bay) => bay is >= TeamBays.TakeOut and < DataCenter.TeamPlaces;
}
