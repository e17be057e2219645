/*
 * Fills its existing rungs from the top floor down, hides those left over below floor 0, and
 * passes a tapped floor to chosen.
 */
namespace Tideward.Features.SpringFestival;

/// <summary>The floors as a list, the top one first. A tap goes there.</summary>
public sealed class TowerLadder : Component
{
    private const int TopText = 10034006;

    /// <summary>Counted from 0.</summary>
    public Action<int>? chosen;

    public void Show(int current, int top, int reached)
    {
        foreach (var (place, rung) in Node.Children.Index())
        {
            // With top 9, place 0 is floor 9 and bears TopText, place 9 is floor 0 and reads 1,
            // and place 10 gives -1 and is hidden.
            var floor = top - place;
            rung.Active = floor >= 0;
            var name = floor == top ? DataTools.GetLanguageString(TopText) : $"{floor + 1}";
            rung.Find("now")!.Active = floor == current;
            rung.Find("won")!.Active = floor < reached;
            rung.Require<Label>("now/Text").Text = rung.Require<Label>("Text").Text = name;
            rung.Require<Label>("Text").Alpha = floor <= reached ? 1 : 0.5f;
            rung.Get<Button>()!.OnClick = _ => chosen?.Invoke(floor);
        }
    }
}
