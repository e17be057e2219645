namespace Tideward.Features.Main;

/// <summary>The steps of a new player's road that are taken by going through a door.</summary>
internal static class DoorFunnels
{
    private static readonly Step[] Steps =
    [
        new(ButtonOpenType.Mecha, "27_Tutorial_Character_AddTeam", Guide: 5),
        new(ButtonOpenType.Mecha, "44_Tutorial_EnterHanger_For3rd", Guide: 10),
        new(ButtonOpenType.Mecha, "11_Tutorial_Enter_Hangar_First", Guide: 1),
        new(ButtonOpenType.Mecha, "91_Tutorial_Enter_Gear_Levelup", Guide: 21, From: 89, To: 99),
        new(ButtonOpenType.Sortie, "14_Tutorial_Enter_Mission", Guide: 2),
        new(ButtonOpenType.Sortie, "29_Tutorial_Start_Mission_Rizozuda", From: 28, To: 28),
        new(ButtonOpenType.Sortie, "53_Tutorial_Select_Mission_Rariv2-2", From: 47, To: 53),
        new(ButtonOpenType.Sortie, "63_Tutorial_Select_Mission_Rariv2-3-2", From: 54, To: 62),
        new(ButtonOpenType.Pilot, "81_Tutorial_Enter_Character_Rankup", Guide: 14, From: 80, To: 80),
        new(ButtonOpenType.Recruit, "57_Tutorial_Enter_Character_Call", From: 54, To: 56),
    ];

    public static void Report(ButtonOpenType door)
    {
        if (door == ButtonOpenType.Shop)
            ZEVavaDor.SendFunnel("135_First_Enter_Shop", save: false);

        var guide = GuideUI.instance?.cmd is { step: 1, group: { } group } ? group.id : -1;
        var last = LocalUserStorage.korFunnelID;
        foreach (var step in Steps.Where(step => step.Door == door))
        {
            if (step.Guide == guide || (last >= step.From && last <= step.To))
                ZEVavaDor.SendFunnel(step.Name, save: true);
        }
    }

    /// <summary>Taken at the first step of that guide group, or when the last step reported lies in the range.</summary>
    private sealed record Step(ButtonOpenType Door, string Name, int? Guide = null, int? From = null, int? To = null);
}
