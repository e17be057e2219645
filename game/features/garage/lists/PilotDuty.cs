using Tideward.Features.Voyages;

namespace Tideward.Features.Garage;

/// <summary>What else a pilot may be busy with that keeps her from changing her place or her mecha.</summary>
internal static class PilotDuty
{
    private const int InBaseText = 10012469, OnVoyageText = 10012486;

    /// <summary>Two characters for the pilot's cell; empty while she is free.</summary>
    public static string Of(ProtoGirl pilot) =>
        IsOnVoyage(pilot) ? DataTools.GetLanguageString(OnVoyageText)
        : pilot.RoomPos > 0 ? DataTools.GetLanguageString(InBaseText)
        : "";

    /// <summary>True when the pilot is free. Else the player is told why not, and can call her back from a voyage.</summary>
    /// <param name="pilot">Who is wanted.</param>
    /// <param name="baseText">What to say of a pilot who works in a room of the base.</param>
    /// <param name="voyageText">The question whether to call her back.</param>
    /// <param name="comes">Runs once she has been called back.</param>
    public static bool IsFree(ProtoGirl pilot, int baseText, int voyageText, Action comes)
    {
        if (pilot.RoomPos > 0)
            UGUITools.Tell(baseText);
        else if (!IsOnVoyage(pilot))
            return true;
        else if (VoyageOf(pilot) is { } voyage && Crews.IsBack(voyage))
            Crews.CallBack(voyage, comes);
        else
            UGUITools.Ask(voyageText, () => CallBack(pilot, comes));
        return false;
    }

    public static bool IsOnVoyage(ProtoGirl pilot) => WidgetGroupTools.GetWidgetGroup(pilot)?.IsExpedition == true;

    private static void CallBack(ProtoGirl pilot, Action comes)
    {
        if (VoyageOf(pilot) is { } voyage)
            Crews.CallBack(voyage, comes);
    }

    /// <summary>Earlier voyages still name their crews.</summary>
    private static ProtoExpeditionMission? VoyageOf(ProtoGirl pilot) => DataCenter.Data.protoExpeditionMission.Values
        .FirstOrDefault(each => each.MissionStatus == ExpeditionMissionStatus.Accepted
            && each.WidgetGroups.ContainsKey(pilot.WidgetGroupId));
}
