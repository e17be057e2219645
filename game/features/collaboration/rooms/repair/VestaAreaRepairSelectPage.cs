/*
 * Lists the repair areas in a window and passes the one that is tapped to the repair page.
 * RefreshData pairs the entries with the table rows by position, and each entry works out from the
 * server's time whether its area is open, over or still to come. Choose sets the area on the page
 * below and then closes this window.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>All areas that are repaired, and when each has its turn.</summary>
public sealed class VestaAreaRepairSelectPage : GuestPopUpPage<VestaAreaRepairSelectUI>;

public sealed class VestaAreaRepairSelectUI : BaseUI
{
    [Part] private Button btn_back = null!, bgButton = null!;
    [Part("areas")] private Node areas = null!;

    public override void RefreshData(object? data)
    {
        foreach (var (entry, area) in areas.GetAllBelow<VestaAreaEntry>().Zip(DatasManager.Gets<VestaAreaRepairData>()))
            entry.Show(area, () => Choose(area));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
    }

    private void Choose(VestaAreaRepairData area)
    {
        // The repair page may be inactive under this window, so inactive pages are searched too.
        OLUIPage.GetUIPage<VestaAreaRepairPage>(includeInactive: true)?.ui.Choose(area);
        OLUIPage.ClosePage(page);
    }
}

/// <summary>An area that is done can still be looked at; one whose turn is to come says when.</summary>
public sealed class VestaAreaEntry : Component
{
    private const int HourText = 10050743;

    private static readonly Color Grey = new(0.45f, 0.5f, 0.6f);

    [Part(".")] private Button button = null!;
    [Part] private Image picture = null!;
    [Part] private Label areaName = null!, timeDay = null!, timeHour = null!;
    [Part] private Node complete = null!, repairing = null!, block = null!, redDot = null!;

    public void Show(VestaAreaRepairData area, Action choose)
    {
        Node.Name = $"Area{area.ID}";
        var now = DataCenter.Data.UTCServerTime;
        var (opens, closes) = area.WindowAt(now);
        // The opening moment belongs to the window and the closing moment does not: with 10:00 to
        // 12:00, an area is open at 10:00 and over at 12:00.
        var (isOpen, isOver) = (opens <= now && now < closes, now >= closes);
        areaName.Text = area.AreaName;
        picture.Sprite = Game.Load<Sprite>($"guest_area_{area.ID}");
        picture.Color = isOpen ? Color.White : Grey;
        complete.Active = isOver;
        repairing.Active = isOpen;
        // Neither open nor over leaves only an area whose turn is to come; it is blocked here and
        // cannot be pressed below.
        block.Active = !isOpen && !isOver;
        redDot.Active = VestaActivityPageUI.RepairsDone.Contains(area);
        button.Interactable = isOpen || isOver;
        // Windows are reckoned in UTC, but the player reads her local time.
        var opening = TimeConvert.UtcToLocal(opens);
        // The slash stands outside the formats, where it would turn into the date separator of the
        // current culture.
        timeDay.Text = $"{opening:MM}/{opening:dd}";
        timeHour.Text = GetLanguageString(HourText, $"{opening:HH}", $"{opening:mm}");
        button.OnClick = _ => choose();
    }
}
