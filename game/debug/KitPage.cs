/*
 * Fills a sample page in one pass from OnStart: tabs first, then buttons and meters, the slider
 * and text field, the lists, and last the boxes that pop up. Frames and cells are spawned from
 * templates by Spawn, and AddFrame dresses a frame by its index alone, so the page looks the same
 * each time. Rows and amounts are made up here and not read from the tables.
 */
namespace Tideward.Debugging;

/// <summary>Fills the sample page of the UI kit, on which every part can be seen and tried in each of its states.</summary>
public sealed class KitPage : Component
{
    private const int MissionCount = 40;
    private const int ItemCount = 60;
    private const int PilotCount = 12;

    /// <summary>
    /// The tab's index goes straight to the sheets, so these names must stand in the same order as
    /// the sheets do.
    /// </summary>
    private static readonly string[] SheetNames = ["按鈕", "選項", "清單", "文字", "對話框"];
    /// <summary>
    /// The null stands for an empty frame, which AddFrame leaves without icon and amount.
    /// </summary>
    private static readonly string?[] Grades = ["N", "R", "SR", "SSR", null];
    private static readonly string[] Goods = ["metal-plate", "harpoon-chain", "jet-pack", "battle-mech", "gems", "jerrycan"];

    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private EnableSwitch sheets = null!;
    [Part] private Button[] selected = null!;
    [Part] private Node frames = null!;
    [Part] private Meter[] meters = null!;
    [Part] private Slider volume = null!;
    [Part("Fields/Name")] private TextField name = null!;
    [Part] private Label readout = null!;
    [Part] private ScrollView missions = null!;
    [Part] private ScrollView items = null!;
    [Part] private ScrollView pilots = null!;
    [Part] private Node alert = null!;
    [Part("Normal/Primary")] private Button drain = null!;
    [Part] private Button ask = null!;
    [Part("Float")] private Button hint = null!;
    [Part] private ShowFloatWords words = null!;

    protected override void OnStart()
    {
        // The game brings the texts, and its tables name the sounds.
        Game.instance.Run(DatasManager.LoadBaseData());
        // The action is set before the buttons are registered, so that a choice made while
        // registering would already find it.
        tabs.action = index => sheets.SetActive(index);
        tabs.RegisterButton(SheetNames);
        SetUpButtons();
        SetUpChoices();
        SetUpLists();
        SetUpBoxes();
    }

    private void SetUpButtons()
    {
        foreach (var button in selected)
            button.Selected = true;
        // Goes through the grades twice: with five of them, frames 0 to 4 stay unselected and 5 to
        // 9 are selected, so each grade shows both ways.
        for (var i = 0; i < 2 * Grades.Length; i++)
            AddFrame(frames, i).Get<Button>()!.Selected = i >= Grades.Length;
        foreach (var (index, meter) in meters.Index())
            meter.Value = 0.85f - 0.15f * index;
        // A press takes 0.2 off each meter, so 0.85 goes to 0.65. At 0.2 or less the meter fills
        // up to 1 instead, which keeps the target above zero.
        drain.OnClick = _ => Array.ForEach(meters, meter => meter.GlideTo(meter.Value > 0.2f ? meter.Value - 0.2f : 1));
    }

    private void SetUpChoices()
    {
        volume.Changed += value => readout.Text = $"音量 {value * 100:0}";
        // Set after the handler is attached, so that a change raised here reaches the readout, as
        // 50.
        volume.Value = 0.5f;
        name.Submitted += text => readout.Text = $"你好，{text}";
    }

    private void SetUpLists()
    {
        for (var i = 1; i <= MissionCount; i++)
        {
            var cell = Spawn("Cell", missions.Content.Node, i);
            cell.Require<Label>("Title").Text = $"委託 {i}";
            cell.Require<Label>("Detail").Text = "貨櫃蟹坐在鐵門前，蛋餅要涼了。";
            // Each cell flips only itself, so several can be selected at once.
            cell.Get<Button>()!.OnClick = button => button.Selected = !button.Selected;
        }
        for (var i = 0; i < ItemCount; i++)
            AddFrame(items.Content.Node, i);
        for (var i = 0; i < PilotCount; i++)
            AddFrame(pilots.Content.Node, i);
    }

    private void SetUpBoxes()
    {
        hint.OnClick = _ => words.ShowWords("燃料不足", Color.White, WordType.上升, 1);
        ask.OnClick = _ => alert.Active = true;
        // Whichever button is pressed, the alert just closes.
        foreach (var button in alert.GetAllBelow<Button>())
            button.OnClick = _ => alert.Active = false;
    }

    private static Node AddFrame(Node parent, int index)
    {
        var frame = Spawn(nameof(ItemFrame), parent, index).Get<ItemFrame>()!;
        // Grades and goods repeat at different lengths, five and six, so a pairing comes back only
        // after 30 frames. Index 7 gives SR, the harpoon-chain and ×31.
        var grade = Grades[index % Grades.Length];
        frame.Grade = grade;
        frame.Icon = grade is null ? null : Assets.Load<Sprite>($"icon_{Goods[index % Goods.Length]}");
        frame.Amount = grade is null ? "" : $"×{3 + 4 * index}";
        return frame.Node;
    }

    private static Node Spawn(string template, Node parent, int number)
    {
        var node = Assets.Load<Template>(template)!.Spawn(parent);
        // The number keeps siblings apart by name, as in Cell1; the missions count from 1, the
        // frames from 0.
        node.Name = $"{template}{number}";
        return node;
    }
}
