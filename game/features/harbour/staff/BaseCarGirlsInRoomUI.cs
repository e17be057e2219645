/*
 * Fills one cell for each place of a room, with a pilot or free, and writes the caption and the
 * promise above them. RefreshGirls takes the present crew from the room, while the crew list
 * passes its chosen pilots straight to RefreshGirlsByGirlList after each choice. Both end in new
 * list data, from which the callback set in OnCreate fills the cells. A press opens the crew list
 * or, when that is open already, goes to it as a click on the pilot.
 */
namespace Tideward.Features.Harbour;

/// <summary>The places of a room and the pilots who have them; while the crew list is open, the chosen ones.</summary>
public sealed class BaseCarGirlsInRoomUI : Component
{
    private const int AtWorkText = 10070232, AtRestText = 10070233, FitsText = 10070237;

    [Part] public LoopList loopList = null!;
    [Part] private Image fits = null!;
    [Part("fits/nature")] private Label roomNature = null!;
    [Part] private Label caption = null!, promise = null!;

    private BaseCarRoomDetailUI? view;

    /// <summary>Free places do not count.</summary>
    public int girlListCount { get; private set; }

    private BaseCarRoomDetailUI ui => view ??= Node.GetAbove<BaseCarRoomDetailUI>()!;

    public void RefreshGirls(ProtoMCVRoom room) => RefreshGirlsByGirlList(room.Staff(), room);

    public void RefreshGirlsByGirlList(IReadOnlyList<ProtoGirl> pilots, ProtoMCVRoom room)
    {
        girlListCount = pilots.Count;
        promise.Text = BaseCarManager.PromiseOf(room, pilots);
        var nature = DatasManager.TryGet1<MCVNatureIdData>(room.Row()?.RoomNature ?? 0);
        caption.TextId = room.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest ? AtRestText : AtWorkText;
        fits.Node.Active = nature is not null;
        roomNature.Text = DataTools.GetLanguageString(FitsText, nature?.Desc);
        fits.Color = BaseCarManager.ColorOf(nature);
        // A crew above the limit still gets all its cells: 2 pilots with a limit of 4 give four
        // places, the last two free, and 3 with a limit of 2 give three.
        var places = Math.Max(pilots.Count, room.LevelRow()?.GirlNumLimit ?? 0);
        loopList.data = Enumerable.Range(0, places).Select(place => new StaffPlace(pilots.ElementAtOrDefault(place))).ToList();
    }

    protected override void OnCreate() => loopList.DataChangeCallback = (cell, place) =>
    {
        var pilot = ((StaffPlace)place).Pilot;
        // Read when the cell is filled and kept for its press, so the cells must be filled again
        // once the crew list opens or closes.
        var isChoosing = ui.GirlsExchangeUI.Node.Active;
        cell.Get<StaffCell>()!.Show(pilot, isChoosing, () =>
        {
            if (!isChoosing)
                ui.GirlsExchangeUI.Show(BaseCarManager.GetProtoMCVRoomByPos(ui.Pos)!);
            else if (pilot is not null)
                ui.GirlsExchangeUI.OnGirlItemClick(pilot);
        });
    };

    /// <summary>
    /// Wraps the pilot so that a free place is still an item in the list, not null.
    /// </summary>
    private sealed record StaffPlace(ProtoGirl? Pilot);
}

public sealed class StaffCell : Component
{
    [Part(".")] private Button button = null!;
    [Part] private Node info = null!, free = null!, rightTop = null!;
    [Part] private Image portrait = null!;
    [Part] private Image chip = null!;
    [Part] private Label pilotName = null!, nature = null!;
    [Part] private Meter energy = null!;

    public void Show(ProtoGirl? pilot, bool canLeave, Action press)
    {
        (info.Active, free.Active, rightTop.Active) = (pilot is not null, pilot is null, canLeave && pilot is not null);
        // Set before the early return, since a free place can be pressed too.
        button.OnSwitch = _ => press();
        if (pilot is null || DatasManager.Get<GirlData>(pilot.Id) is not { } row)
            return;
        portrait.ShowHead(pilot);
        pilotName.Text = row.Name;
        chip.ShowNature(nature, row.MainNature);
        energy.ShowEnergy(pilot);
    }
}
