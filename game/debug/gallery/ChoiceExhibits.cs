/*
 * Describes the gallery's widgets for choosing: switches, tabs, sliders, text and the like. Where
 * an exhibit has a delegate, it gives the widget a starting state, hooks its change callback to
 * the showcase's report line, and offers buttons for what a click on the widget alone would not
 * show.
 */
namespace Tideward.Debugging;

/// <summary>The widgets of the gallery with which the player chooses.</summary>
internal static class ChoiceExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<Toggle>("Check boxes and switches: off, on and not yet open.", (toggle, show) =>
            toggle.OnChange = _ => show.Report(toggle.IsOn ? "switched on" : "switched off")),
        Exhibit.Of<ToggleGroupHandler>("Builds a row of tabs from their labels.", (tabs, show) =>
        {
            tabs.action = index => show.Report($"tab {index}");
            tabs.RegisterButton(["武裝", "技能", "改裝", "檔案"]);
            show.Offer("Active", () => tabs.Active([1, 3]));
        }),
        Exhibit.Of<ToggleTools>("Makes a fixed list of buttons a tab bar.", (tabs, show) =>
        {
            // The handler ignores its argument and reads the index from the tab bar itself.
            tabs.SetAction(_ => show.Report($"tab {tabs.CurrentIndex}"));
            tabs.CurrentIndex = 0;
        }),
        Exhibit.Of<SortOptionUI>("An order is picked, then confirmed or cancelled.", (panel, show) =>
        {
            panel.SetDefault();
            show.Offer("Show", () => panel.Show(order => show.Report($"order {order}")));
        }),
        Exhibit.Of<Slider>("Follows a drag, and jumps to a press.", (slider, show) =>
        {
            // The value is scaled for reading: 0.5 is reported as 50.
            slider.Changed += value => show.Report($"value {value * 100:0}");
            slider.Value = 0.5f;
        }),
        Exhibit.Of<TextField>("One line of text, open or secret.", (line, show) =>
            line.Submitted += text => show.Report($"submitted {text}")),
        Exhibit.Of<NumberChooserView>("Picks a quantity from 1 to 999."),
        Exhibit.Of<IconSwitcher>("Shows one of its sprites.", (icon, show) =>
        {
            // The remainder leads from the last sprite back to the first: with three sprites, 0,
            // 1, 2, 0. It needs at least one sprite.
            show.Offer("Next", () => icon.SelectIndex = (icon.SelectIndex + 1) % icon.sprites.Length);
            show.Watch(() => icon.Node.Get<Image>()!.Sprite!.Name);
        }),
        Exhibit.Of<EnableSwitch>("Shows exactly one of its nodes.", (sheets, show) =>
        {
            sheets.SetActive(0);
            show.Offer("Second", () => sheets.SetActive(1));
            // SetActive returns whether it took the index, and the report makes that answer
            // visible.
            show.Offer("Missing", () => show.Report(sheets.SetActive(2) ? "taken" : "refused"));
        }),
    ];
}
