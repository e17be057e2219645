namespace Tideward.Features.Voyages;

/// <summary>Hangs over a chosen pilot and says which of her base skills help on this voyage, and how.</summary>
public sealed class SkillTip : Component
{
    /// <summary>Farther to the right it would hang over the edge of the panel.</summary>
    private const float Rightmost = 432;

    [Part(".")] private Box box = null!;
    [Part] private Node[] lines = [];

    private ProtoGirl? shown;

    /// <summary>A second tap on the pilot hides it.</summary>
    public void Toggle(ExpeditionMissionData mission, ProtoGirl? pilot, CrewFace place, IReadOnlyCollection<ProtoGirl> crew)
    {
        if (pilot is null || (Node.Active && pilot == shown))
            Node.Active = false;
        else
            Show(mission, pilot, place, crew);
    }

    public void Show(ExpeditionMissionData mission, ProtoGirl pilot, CrewFace place, IReadOnlyCollection<ProtoGirl> crew)
    {
        shown = pilot;
        var skills = VoyageOdds.SkillsFor(mission, pilot, crew).ToList();
        Node.Active = skills.Count > 0;
        foreach (var (index, line) in lines.Index())
        {
            line.Active = index < skills.Count;
            if (!line.Active)
                continue;
            line.Require<Label>("skillname").Text = skills[index].SkillName;
            line.Require<Label>("skilldesc").Text = skills[index].SkillDesc;
        }

        var left = place.Node.Get<Box>()!;
        box.At = box.At with
        {
            X = MathF.Min(Rightmost, left.Node.Parent!.Get<Box>()!.At.X + left.Node.LocalPosition.X),
        };
    }
}
