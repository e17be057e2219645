using Tideward.Features.Garage;
using Tideward.Features.PersonalStory;

namespace Tideward.Map;

/// <summary>
/// The teams of a personal story stand in for the player's own on its map, in the hangar that she enters from there, and in its
/// fights. Behind any other door she finds her own again.
/// </summary>
public sealed class StoryTeams : FeatureManager
{
    private static ClientData Client => DataCenter.Data.ClientData;

    protected override void OnCreate() => OLUIPage.Showed += Follow;

    protected override void OnDestroy() => OLUIPage.Showed -= Follow;

    private static void Follow(OLUIPage page, bool isShown)
    {
        if (isShown || Client.personalStoryStage == 0)
            return;
        if (page is GaragePage hangar)
            Client.personalStoryMode = hangar.data is GaragePage.InitData { state: GaragePage.Purpose.StoryMap };
        else if (page is MainPage)
            Postpone();
        else if (Doors.Before(page) is not null)
            Client.personalStoryMode = false;
    }

    /// <summary>She has found her way home past the map's own button.</summary>
    private static void Postpone()
    {
        Scenario.Running?.Leave();
        Client.Clear();
    }
}
