using Tideward.Features.PersonalStory;

namespace Tideward.Map;

/// <summary>A run on a stage map that the player has left, and could go on with.</summary>
public static class HeldRun
{
    private const int AskText = 10019771, GiveUpText = 10019702, CancelText = 10010174;

    /// <summary>Its stage; null while there is none.</summary>
    public static StageData? Stage =>
        DatasManager.TryGet1<StageData>(DataTools.GetFightingStageIndex()) is { MapID: not 0 } held ? held : null;

    /// <summary>
    /// Starting another stage ends such a run as lost, so the player is asked first. With the map of a personal story she gives up
    /// that story.
    /// </summary>
    /// <param name="stay">She would rather keep it.</param>
    public static void AskBefore(StageData next, Action then, Action? stay = null)
    {
        if (Stage is not { } held || held.ID == next.ID)
        {
            then();
            return;
        }

        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(AskText, held.Name),
            ok: DataTools.GetLanguageString(GiveUpText), cancel: DataTools.GetLanguageString(CancelText),
            okEvent: _ =>
            {
                Scenario.Forget(held);
                Readiness.NoteLoss(held);
                then();
            },
            cancelEvent: _ => stay?.Invoke());
    }
}
