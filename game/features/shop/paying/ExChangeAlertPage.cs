namespace Tideward.Features.Shop;

/// <summary>
/// The window in which a good is bought, wherever it is offered. Show it with an <see cref="ExchangeData"/>, or with a <see
/// cref="RechargeExchangeData"/> for a product of the ferry line.
/// </summary>
public sealed class ExChangeAlertPage : OLUIPage<ExChangeAlertUI>
{
    private const string GoldKey = "金币快捷购买";

    public ExChangeAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(ExChangeAlertPage);

    /// <summary>For a player who lacks gold for something else.</summary>
    /// <param name="missing">How much of it, if that is known.</param>
    public static void ShowGoldExchange(Action? pageChangeAction, Action? compelteAction, int missing = 0)
    {
        if (missing > 0)
            PressSound.Refuse(InterfaceSound.Error);
        ShowPage<ExChangeAlertPage>(new ExchangeData
        {
            changeId = DataTools.GetSystemId(GoldKey),
            pageChangeCallBack = pageChangeAction,
            exchangeCallBack = compelteAction,
            missing = missing,
        });
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}

/// <summary>What is offered, and what the page behind does about it.</summary>
public sealed class ExchangeData
{
    /// <summary>The row of the good.</summary>
    public int changeId;

    /// <summary>Runs when the player leaves for the shop because she lacks the money.</summary>
    public Action? pageChangeCallBack;

    /// <summary>Runs after a purchase.</summary>
    public Action? exchangeCallBack;

    /// <summary>Texts of its own for the title and the button, for what is no ordinary purchase. Then no limit is named.</summary>
    public (int Title, int Button)? words;

    /// <summary>The window begins with as many as bring this amount.</summary>
    public int missing;

    /// <summary>The page behind shows what was bought, when its time has come.</summary>
    public bool isShownBehind;
}

/// <summary>The same for a product that is ordered.</summary>
public sealed class RechargeExchangeData
{
    /// <summary>The row of the product.</summary>
    public int changeId;

    /// <summary>Runs when it has been handed over.</summary>
    public Action? exchangeCallBack;
}
