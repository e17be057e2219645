namespace Tideward.Features.Lanterns;

/// <summary>How much the player has of one thing that can be sent out. A tap explains it.</summary>
public sealed class CoinCount : Component
{
    /// <summary>The system value that names it.</summary>
    public string key = "";

    /// <summary>What is left of another season shows only while there is some.</summary>
    public bool isLeftOver;

    [Part(".")] private Button button = null!;
    [Part] private Image icon = null!;
    [Part] private Label lbl_countTxt = null!;

    public void Refresh()
    {
        var item = DataTools.GetSystemId(key);
        var count = DataTools.GetItemNum(item);
        Node.Active = count > 0 || !isLeftOver;
        icon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(item) ?? "");
        lbl_countTxt.SetNumber(count, "N0");
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(item);
    }
}
