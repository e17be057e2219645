namespace Tideward.Map;

/// <summary>
/// A further meeting on a map: who stands against whom, with what is left of the player's pilots, and the start. Everything else is
/// on the readiness page, which she has seen at the first one.
/// </summary>
public sealed class MeetingStrip : Component
{
    private Action fight = () => { }, leave = () => { };

    [Part] private PilotStrip Ours = null!;
    [Part] private Node foes = null!;
    [Part] private Label power = null!;
    [Part] private Button detailsButton = null!, engageButton = null!, CloseButton = null!;

    /// <param name="aside">The player looks at the map first.</param>
    public void Show(Encounter encounter, NavController map, Action start, Action details, Action aside)
    {
        Node.Active = true;
        Lull.Begin(Node, Deed.Current.IsFresh);
        (fight, leave) = (start, aside);
        Ours.Show(encounter.Squad);
        foreach (var (place, foe) in foes.Children.Index())
        {
            var face = map.GetAI(encounter.Battles.ElementAtOrDefault(place)?.enemyIndex ?? -1)?.Pin.Face;
            foe.Active = face is not null;
            foe.Require<Image>("face").Sprite = face;
        }

        power.SetNumber(
            encounter.Battles.Max(battle => map.stageData.GetPowerOfMeeting(battle.battleIndex, battle.enemyBuffvalues)), "N0");
        engageButton.Interactable = engageButton.IsAnswer = true;
        engageButton.OnClick = _ => Fight();
        CloseButton.OnClick = _ => PutAside();
        detailsButton.OnClick = _ =>
        {
            Node.Active = false;
            details();
        };
    }

    /// <summary>False when it was not there, or the fight is about to begin.</summary>
    public bool PutAside()
    {
        if (!Node.Active || !engageButton.Interactable)
            return false;
        Node.Active = false;
        leave();
        return true;
    }

    /// <summary>It works once, and again after the server has refused.</summary>
    public void Arm() => engageButton.Interactable = true;

    public void StepOn() => engageButton.Press();

    private void Fight()
    {
        engageButton.Interactable = false;
        fight();
    }
}
