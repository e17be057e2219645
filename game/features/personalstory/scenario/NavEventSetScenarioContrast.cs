using Tideward.Map;

namespace Tideward.Features.PersonalStory;

/// <summary>Chooses how the personal story continues in which the map is played.</summary>
public sealed class NavEventSetScenarioContrast : NavIEvent
{
    public int contrast;

    protected override void Do(NavEventTrigger trigger)
    {
        if (Scenario.Running is not { } story)
        {
            Log.Info("当前未进入剧情状态");
            return;
        }

        // The map's own save knows the event as spent, so the choice has to be kept with it.
        story.Choose(contrast);
        Map.Keep();
    }
}
