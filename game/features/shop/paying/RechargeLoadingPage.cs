namespace Tideward.Features.Shop;

/// <summary>A product, and the action that follows once the player has it.</summary>
public sealed record RechargeOrder(RechargeData Product, Action Completed);

/// <summary>
/// The ferry line's counter: a slip is written, the publisher takes the payment, and the number on the slip is waited for. Show
/// it with a <see cref="RechargeOrder"/>.
/// </summary>
public sealed class RechargeLoadingPage : OLUIPage<RechargeLoadingUI>
{
    public RechargeLoadingPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/RechargeLoadingUI";

    protected override bool IsMessage => true;
}

/// <summary>First the slip is written, then it hangs below the lamp with the number that is being called.</summary>
public sealed class RechargeLoadingUI : BaseUI
{
    private const int TitleText = 10010608, OkText = 10010047;
    private const int NotWrittenText = 10011229, NotPaidText = 10011232;
    private const int NotConfirmedText = 10011188, NotConfirmedTitle = 10011189, SeenText = 10011190;
    private const int FirstNumber = 100, Numbers = 900;
    private const int NumbersBefore = 3;

    /// <summary>Seconds after each question whether the order has arrived.</summary>
    public float[] loadingTimes = [2, 4, 8];

    [Part] private Node writing = null!, waiting = null!;
    [Part] private Label number = null!, called = null!;

    public override void RefreshData(object? data) => Run(Follow((RechargeOrder)data!));

    private IEnumerator<Wait> Follow(RechargeOrder order)
    {
        writing.Active = true;
        waiting.Active = false;
        OderRsp? slip = null;
        var isRefused = false;
        ServerManager.Getoder(order.Product, answer => slip = answer, () => isRefused = true);
        yield return Wait.Until(() => slip is not null || isRefused);
        if (slip is not { code: 0 })
        {
            GiveUp(NotWrittenText);
            yield break;
        }

        int? outcome = null;
        var publisher = KelpraManage.instance.KPCallbackListerner;
        publisher.Paid += Hear;
        ServerManager.GetoderComplete(order.Product, slip);
        yield return Wait.Until(() => outcome is not null);
        publisher.Paid -= Hear;

        // Only there is a failure final. Elsewhere the server is asked: the money may have arrived all the same.
        if (outcome != KPCallbackListerner.StatusCode_Success && PublisherChannel.Current == PublisherChannel.Home)
        {
            GiveUp(NotPaidText);
            yield break;
        }

        if (!DataCenter.Data.protoCharges.Values.Any(known => known.TotalTimes > 0))
        {
            writing.Active = false;
            waiting.Active = true;
            yield return Wait.For(Run(CallNumbers(slip)));
        }

        foreach (var seconds in loadingTimes)
        {
            var question = ServerManager.GetRechargeValue(slip.out_trade_no, order.Product.ID);
            yield return question;
            if (question.IsSuccess())
            {
                Finish(order);
                yield break;
            }

            yield return Wait.Seconds(seconds);
        }

        GiveUp(NotConfirmedText, NotConfirmedTitle, SeenText);

        void Hear(int code) => outcome = code;
    }

    /// <summary>At the player's first order those before her are called first. Afterwards the counter knows her.</summary>
    private IEnumerator<Wait> CallNumbers(OderRsp slip)
    {
        var hers = FirstNumber + NumbersBefore + (Convert.ToInt32(slip.out_trade_no[..4], 16) % (Numbers - NumbersBefore));
        number.Text = $"{hers}";
        for (var now = hers - NumbersBefore; now <= hers; now++)
        {
            called.Text = $"{now}";
            yield return Wait.Seconds(1);
        }
    }

    private void Finish(RechargeOrder order)
    {
        MessageCenter.Dispatch(MsgType.GetRechargeComplete);
        OLUIPage.ClosePage(page);
        order.Completed();
        if (DataCenter.Data.protoView.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>();
    }

    private void GiveUp(int text, int title = TitleText, int button = OkText)
    {
        OLUIPage.ClosePage(page);
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(text), DataTools.GetLanguageString(title), DataTools.GetLanguageString(button));
    }
}
