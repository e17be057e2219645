/*
 * Shows one sign for each different icon among the bonuses of a room, and opens the page that
 * lists them in full. Show has to come before a press of the button, because it stores the place
 * that the page is opened with.
 */
namespace Tideward.Features.Harbour;

/// <summary>What helps the work in a room: a few signs, and a page that explains them.</summary>
public sealed class BuffList : Component
{
    [Part] private Node[] signs = [];
    [Part] private Label none = null!;
    [Part] private Button btnBuffInfo = null!;

    private int pos;

    public void Show(ProtoMCVRoom room)
    {
        pos = room.RoomPos;
        // Effects without an icon drop out and equal ones merge: "a", "a" and "" give a single
        // sign.
        var icons = BaseCarManager.HelpIn(room)
            .Select(help => help.Effect.BuffIconType).Where(icon => icon != "").Distinct().ToList();
        foreach (var (index, sign) in signs.Index())
        {
            sign.Active = index < icons.Count;
            if (sign.Active)
                sign.Require<Image>("icon").Sprite = Game.Load<Sprite>(icons[index]);
        }

        none.Node.Active = icons.Count == 0;
        btnBuffInfo.Interactable = icons.Count > 0;
    }

    protected override void OnCreate() => btnBuffInfo.OnClick = _ => OLUIPage.ShowPage<BaseCarBuffInfoPage>(pos);
}
