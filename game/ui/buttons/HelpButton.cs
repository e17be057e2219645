namespace Tideward.UI;

/// <summary>Opens the help of its page. It exists only while the publisher's switch for help buttons is on.</summary>
public sealed class HelpButton : Component
{
    private const int TitleText = 10010405;
    private const int OkText = 10010047;

    public static bool Allowed { get; set; }

    public int textId;

    [Part(".")] private Button button = null!;

    public static void Show(int textId)
    {
        int[] texts = [TitleText, textId, OkText];
        OLUIPage.ShowPage<HelpAlertPage>(string.Join('|', texts.Select(DataTools.GetLanguageString)));
    }

    protected override void OnCreate() => button.OnClick = _ => Show(textId);

    protected override void OnStart() => Node.Active = Allowed;
}
