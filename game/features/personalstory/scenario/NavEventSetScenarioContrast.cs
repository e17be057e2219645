using Tideward.Map;

namespace Tideward.Features.PersonalStory;

/// <summary>Chooses how the personal story continues in which the map is played.</summary>
public sealed class NavEventSetScenarioContrast : NavIEvent
{
    public int contrast;

    protected override void Do(NavEventTrigger trigger)
    {
        if (Scenario.Running is { } story)
            story.contrast = contrast;
        else
            Log.Info("当前未进入剧情状态");
    }
}
