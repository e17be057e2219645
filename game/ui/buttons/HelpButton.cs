namespace Tideward.UI;

/// <summary>Opens the help of its page. It is there only while the publisher's switch for help buttons is on.</summary>
public sealed class HelpButton : Component
{
    public int textId;

    [Part(".")] private Button button = null!;

    public static void Show(int textId) => OLUIPage.ShowPage<HelpAlertPage>(
        string.Join('|', ((int[])[10010405, textId, 10010047]).Select(id => DataTools.GetLanguageString(id))));

    protected override void OnCreate() => button.OnClick = _ => Show(textId);

    protected override void OnStart() => Node.Active = ZEVavaDor.TestHelpBtn;
}
