using Tideward.Features.Chapters;
using Tideward.Features.Harbour;
using Tideward.Features.Main;
using Tideward.Features.Voyages;

namespace Tideward.Harness.Tours;

/// <summary>
/// A player who follows each red dot at home to its end: she presses the red button of whatever page she comes to, and then what bears
/// a dot there, until nothing is left. It fails if a dot calls her for nothing, or is silent while something stands still.
/// </summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
internal sealed class TourErrands(TourHand hand, Func<string, string?> play) : TourWanderer(play)
{
    private const float LookSeconds = 0.4f, DotSeconds = 1.2f;
    private const int MostDeeds = 40, MostTries = 2, MostLooks = 200;
    private const string Dot = "ui_reddot", RedButton = "ui_button_primary_normal";

    private static readonly string[] Onwards =
        ["skipBtn", "GeneralAlert/Btn01", "tapHint", "bgButton", "RecruitShowUI/closeBtn", "nextDialogBtn", "btn_complete"];

    /// <summary>What a door speaks for, and whether that stands still although the player could change it.</summary>
    private static readonly Dictionary<ButtonOpenType, Func<bool>> Stands = new()
    {
        [ButtonOpenType.Base] = static () => DataCenter.Data.MCVRoomsDic.Values.Any(IsIdle),
        [ButtonOpenType.Expedition] = static () => Crews.CanSail,
        [ButtonOpenType.Develop] = static () => DataTools.JudgeBuild() && !DataTools.AreStoresFull,
    };

    private static bool IsCalm => Sight.Front is { IsIdle: true } && Pointer.Enabled && HttpCall.InFlight == 0
        && OLUIPage.waitLoadPageNames.Count == 0 && OLUIPage.GetLastPage() is not (DialogPage or GeneralAlertPage);

    private static bool IsHome =>
        Sight.Front is MainPage && OLUIPage.GetLastPage() is not { type: UIType.PopUp } and not MainPage { IsAside: true };

    private static IEnumerable<DoorButton> LitDoors => World.Roots.SelectMany(root => root.GetAllBelow<DoorButton>())
        .Where(door => door.IsLit && ScreenQuery.Obstacle(door.Node.Get<Box>()!) is null);

    public void Run()
    {
        GoHome();
        HashSet<ButtonOpenType> seen = [];
        while (LitDoors.FirstOrDefault(door => !seen.Contains(door.feature)) is { } next)
        {
            seen.Add(next.feature);
            Follow(next);
        }

        foreach (var (feature, stands) in Stands)
        {
            if (DataTools.CheckButtonOpen(feature) && Doors.Of(feature)?.IsLit == false && stands())
                Fail($"the dot of {feature} is out, and what it speaks for stands still");
        }

        Console.WriteLine($"She has followed the dots of {string.Join(", ", seen)}.");
    }

    private static bool IsIdle(ProtoMCVRoom room) => room is { ProduceSourceInfo: not null, DispatchedGirls.Count: > 0 }
        && room.Staff().TrueForAll(pilot => pilot.Energy < room.WorkEnergy())
        && BaseCarManager.GetGirlListIsFree().Exists(pilot => pilot.Energy >= room.WorkEnergy());

    private void Follow(DoorButton door)
    {
        var feature = door.feature;
        Note($"the dot of {feature}");
        hand.Touch(door.Node);
        Settle();
        Pass(DotSeconds);
        if (!IsHome && !Dots().Any() && !HasRedButton())
            Fail($"the dot of {feature} leads to [{Tour.OpenPages()}], which shows neither a dot nor a red button");
        var deeds = Work();
        GoHome();
        if (deeds == 0 && Doors.Of(feature)?.IsLit == true)
            Fail($"the dot of {feature} stays lit, and there is nothing to press behind it");
    }

    /// <returns>How much she has found to do.</returns>
    private int Work()
    {
        Dictionary<string, int> tried = [];
        HashSet<string> seen = [Look()];
        var deeds = 0;
        for (var step = 0; step < MostDeeds && !IsHome; step++)
        {
            // Behind those she would have to fight, which is her own choice.
            if (Sight.Front is ChapterPage or ReadinessPage || Game.battle is not null)
                return deeds + 1;
            hand.StrikeIfHeard(nameof(Key.Enter), TouchSeconds);
            Settle();
            if (!seen.Add(Look()) && !TapADot(tried))
                return deeds;
            seen.Add(Look());
            deeds++;
        }

        return deeds;
    }

    private bool TapADot(Dictionary<string, int> tried)
    {
        var found = DotsHere().Where(control => tried.GetValueOrDefault(control.Node.Path) < MostTries)
            .MinBy(control => tried.GetValueOrDefault(control.Node.Path));
        if (found is null)
            return false;
        tried[found.Node.Path] = tried.GetValueOrDefault(found.Node.Path) + 1;
        Note(found.Node.Path);
        hand.Touch(found.Node);
        Settle();
        return true;
    }

    /// <summary>Those of the page in front, and not of the rail beside it.</summary>
    private static IEnumerable<Image> Dots() => ScreenQuery.Graphics().OfType<Image>()
        .Where(image => image.Sprite?.Name == Dot && image.Node.GetAbove<MenuBarView>() is null);

    /// <summary>What bears one, and can be tapped.</summary>
    private static IEnumerable<Control> DotsHere() => Dots().Select(image => image.Node.GetAbove<Control>()).OfType<Control>()
        .Where(control => ScreenQuery.Obstacle(control.Box) is null);

    private static bool HasRedButton() => ScreenQuery.Graphics().OfType<Image>().Any(image => image.Sprite?.Name == RedButton);

    /// <summary>Pages and their words, without what counts by itself.</summary>
    private static string Look() => $"{Tour.OpenPages()}: {string.Join('|', Sight.Now()?.Texts ?? [])}";

    private void GoHome()
    {
        for (var tries = 0; !IsHome; tries++)
        {
            if (tries == MostDeeds)
                Fail($"Esc doesn't lead home from [{Tour.OpenPages()}]");
            Strike(Key.Escape);
            Settle();
        }

        Pass(DotSeconds);
    }

    private void Settle()
    {
        Pass(LookSeconds);
        for (var looks = 0; !IsCalm; looks++)
        {
            if (looks == MostLooks)
                Fail($"nothing can be tapped on [{Tour.OpenPages()}]");
            hand.TapAny(Onwards);
            Pass(LookSeconds);
        }
    }
}
