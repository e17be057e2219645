using Tideward.Features.Building;

namespace Tideward.Features.Social;

/// <summary>The letters that wait for the player, with what they bring.</summary>
public sealed class MailPage : OLUIPage<MailPageUI>
{
    public MailPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/MailPageUI/mailPageUI";

    protected override OperationCode[] Needs => [OperationCode.GetAllMail];

    public override void Refresh() => ui.RefreshWindow();

    public override void StepBack() => ui.btn_Back.Press();

    public override void StepOn() => ui.btn_lingquall.Press();
}

public sealed class MailPageUI : BaseUI
{
    private const int NothingToTakeText = 10010291, FullBagText = 10073901;
    private const float MoveSeconds = 0.25f;

    [Part] public Button btn_Back = null!, btn_lingquall = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Node nullTxt = null!, btn_lingquallMask = null!;
    [Part] private PostGull post = null!;

    private List<ProtoMail> mails = [];

    /// <summary>Until the letters that are left have closed up.</summary>
    private bool isTaking;

    /// <summary>Where the letter lies that she has just taken, and until when a gamepad's hand is led back there.</summary>
    private (int? Place, float Until) last;

    public void RefreshWindow() => RefreshData();

    /// <summary>The newest first.</summary>
    public void RefreshData()
    {
        isTaking = false;
        mails = [.. DataCenter.Data.protoMail.Values.OrderByDescending(mail => mail.CreateTime)];
        nullTxt.Active = btn_lingquallMask.Active = mails.Count == 0;
        loopList.data = mails;
        post.Watch(mails.Count);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_lingquall.OnClick = _ => TakeAll();
        loopList.DataChangeCallback = (cell, mail) => cell.Get<MailItemCell>()!.Refresh((ProtoMail)mail, TakeOne);
    }

    /// <summary>Any answer of the server may bring a letter. The one that she reads stays where it is.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        if (!isTaking && mails.Count != DataCenter.Data.protoMail.Count && OLUIPage.GetLastPage() == page)
            RefreshData();
        if (last.Place is not { } place)
            return;
        if (isTaking || OLUIPage.GetLastPage() != page)
            last.Until = Clock.RealTime + 2 * MoveSeconds;
        else if (Clock.RealTime < last.Until)
            PointAt(place);
        else
            last.Place = null;
    }

    /// <summary>Without anything to point at, the next A would take all letters.</summary>
    private void PointAt(int place)
    {
        var next = mails.ElementAtOrDefault(Math.Min(place, mails.Count - 1));
        if (PadHand.Target is null && next is not null && loopList.GetCellByData(next)?.FindNearest("btn_lingqu") is { } button)
            PadHand.PointAt(button.Get<Box>()!);
    }

    /// <summary>Others may have come while she read it, so that it lies further down.</summary>
    private void TakeOne(string letter)
    {
        if (loopList.cells.FirstOrDefault(cell => cell.Get<MailItemCell>()!.mailId == letter) is { } taken)
        {
            AwardBulletEffect.Create(taken.Get<Box>()!, post.Bag, post.Swallow, mode: 2);
            taken.Active = false;
        }

        last.Place = mails.FindIndex(mail => mail.Id == letter);
        Take(ServerManager.ReadMail(isReadAll: false, letter), letter);
    }

    private void TakeAll()
    {
        if (mails.Count == 0)
            UGUITools.Tell(NothingToTakeText);
        else
            Take(ServerManager.ReadMail(isReadAll: true), [.. mails.Select(mail => mail.Id)]);
    }

    private void Take(HttpManager.Operation reading, params string[] letters)
    {
        isTaking = true;
        reading.successAction = _ =>
        {
            if (DataCenter.Data.protoView.Count == 0)
                CloseUp();
            else
                OLUIPage.ShowPage<AwardAlertPage>(initCallBack: alert => alert.closeHandler = CloseUp);
        };

        // A letter that could not be opened lies there again.
        reading.failAction = _ =>
        {
            RefreshData();
            if (!IsRoomLacking())
                return;
            DataCenter.DropRuleError();
            AskForRoom();
        };

        void CloseUp()
        {
            PlayCellAnimation();
            if (IsRoomLacking())
                AskForRoom();
        }

        // Pieces stay in their letter, whatever else has come out of it.
        bool IsRoomLacking() => DataTools.AreStoresFull && Array.Exists(
            letters, id => DataCenter.Data.protoMail.GetValueOrDefault(id) is { } left && Goods.In(left).Any(goods => !goods.IsItem));
    }

    private static void AskForRoom() => DataTools.ShowBackPackLimitAlert(DataTools.GetLanguageString(FullBagText));

    /// <summary>The letters that are left close up.</summary>
    private void PlayCellAnimation()
    {
        loopList.CacheOldIndex(mail => ((ProtoMail)mail).Id);
        RefreshData();
        loopList.PlayCellMoveAnim(newCellAction: null, MoveSeconds);
    }
}
