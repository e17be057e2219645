namespace Tideward.Features.Items;

/// <summary>The shelves, and the hook on which the chosen thing hangs.</summary>
public sealed partial class BackPackPageUI : BaseUI
{
    public const int PieceTab = 0;

    private const int SortKind = 5;
    private const int RoomText = 10011583, NoRoomText = 10011582;
    private const float CellsPerSecond = 60;

    [Part] public Button btn_back = null!;
    [Part] private ToggleTools btn_equipToggle = null!;
    [Part] private Node[] tabDots = [];
    [Part] private ListHead head = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Node nullHintTxt = null!, rightPanel = null!, order = null!, room = null!, partsBar = null!;
    [Part] private PieceDetails pieceDetails = null!;
    [Part] private ItemDetails itemDetails = null!;
    [Part] private Label rongliang = null!;
    [Part] private Button btn_extend = null!, btn_piliangfenjie = null!, btn_piliangchushou = null!, btn_share = null!;

    /// <summary>What has come into view since the page opened, and is no longer new when it closes.</summary>
    private readonly HashSet<object> seen = [];

    private BackpackPage.Sharing? sharing;

    /// <summary>Whether the player has tapped what is on the hook. Otherwise the page has hung it there.</summary>
    private bool isHerChoice;

    /// <summary>The piece or the stack on the hook; null while the shelves are empty.</summary>
    public object? Selected { get; private set; }

    /// <summary>The direction of the list, the chosen thing, and what she was about to sell together.</summary>
    public override object? Place
    {
        get => (head.Descending, IdOf(Selected), isHerChoice, isPiliang, selectItem_list.ToArray());
        set
        {
            var (descending, looked, wasHerChoice, isBatch, batch) = ((bool, string, bool, bool, int[]))value!;
            head.Turn(descending);
            if (loopList.data!.Cast<object>().FirstOrDefault(thing => IdOf(thing) == looked) is { } thing)
            {
                Select(thing);
                isHerChoice = wasHerChoice;
            }

            if (!isBatch)
                return;
            LeaveBatch();
            isPiliang = true;
            selectItem_list.AddRange(batch.Where(
                id => DataCenter.Data.Items.GetValueOrDefault(id) is { } stack && IsForSale(stack)));
            ShowBatch();
        }
    }

    public int pageType => btn_equipToggle.CurrentIndex;

    private ItemClassify itemClassify => (ItemClassify)pageType;

    public override void RefreshData(object? data)
    {
        sharing = data as BackpackPage.Sharing;
        isHerChoice = false;
        btn_share.Node.Active = itemDetails.KeepsCornerFree = sharing is not null;
        var tab = sharing is null ? data as int? : sharing.Items ? (int)ItemClassify.Material : PieceTab;
        btn_equipToggle.Click(tab ?? Math.Max(pageType, PieceTab), force: true);
    }

    /// <summary>What the player taps next to use an item: its shelf, the item, or the button below it.</summary>
    public Node? WayToUse(ProtoItem stack) =>
        DatasManager.Get<ItemData>(stack.Id) is { ItemClassify: var shelf } && shelf != itemClassify
            ? btn_equipToggle.btn_typelist[(int)shelf].Node
        : IdOf(Selected) != IdOf(stack) ? loopList.Seek(loopList.data!.Cast<object>().FirstOrDefault(thing => IdOf(thing) == IdOf(stack)))
        : itemDetails.btn_guanli_item.Node;

    /// <summary>Enter presses the red button, or the golden one that replaces it. It takes no piece apart.</summary>
    public void StepOn()
    {
        if (sharing is not null)
            btn_share.Press();
        else if (isPiliang)
            btn_quechushoupiliang.Press();
        else if (pageType != PieceTab)
            itemDetails.btn_guanli_item.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => GoBack();
        btn_equipToggle.SetAction(_ => ShowTab());
        head.Open(SortKind);
        head.Changed += () => ShowTab();
        loopList.DataChangeCallback = (cell, thing) => CellDataChange(cell.Get<BackPackCell>()!, thing);
        btn_extend.OnClick = _ => StoresRoom.OfferMore(btn_extend.Node.Get<Box>()!, RefreshBackpackNum);
        btn_share.OnClick = _ => Share();
        ListenToActions();
    }

    /// <summary>A stack of which some has been sold shows the rest as soon as the answer is there.</summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ItemSell, Recount);

    protected override void OnDisable()
    {
        MessageCenter.RemoveListener(MsgType.ItemSell, Recount);
        foreach (var thing in seen)
            ForgetNew(thing);
        seen.Clear();
    }

    private static string IdOf(object? thing) => thing switch
    {
        ProtoWidget piece => piece.Id,
        ProtoItem stack => $"{stack.Id}",
        _ => "",
    };

    private static bool IsNew(object thing) => thing switch
    {
        ProtoWidget piece => LocalUserStorage.IsNewInStores(piece),
        ProtoItem stack => LocalUserStorage.ContainsNewProtoItem(stack),
        _ => false,
    };

    private static void ForgetNew(object thing)
    {
        if (thing is ProtoWidget piece)
            LocalUserStorage.SeeInStores(piece);
        else if (thing is ProtoItem stack)
            LocalUserStorage.RemoveProtoItem(stack);
    }

    private void GoBack()
    {
        if (isPiliang)
            QuxiaoChushouPl();
        else
            OLUIPage.ClosePage(page);
    }

    private void ShowTab()
    {
        RebuildList();
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsPerSecond);
    }

    /// <summary>Reads everything from the player's records again. What was chosen stays, as long as it is still there.</summary>
    private void RebuildList()
    {
        LeaveBatch();
        foreach (var (index, dot) in tabDots.Index())
            dot.Active = DataTools.JudgeBackpackItemsCanUse((ItemClassify)(index + 1));
        List<object> things = pageType == PieceTab
            ? [.. DataTools.GetStoredPieces(head.Order, head.Descending)]
            : [.. DataTools.GetStoredItems(itemClassify, head.Descending)];
        var isEmpty = things.Count == 0;
        nullHintTxt.Active = isEmpty;
        rightPanel.Active = !isEmpty;
        order.Active = room.Active = btn_piliangfenjie.Node.Active = partsBar.Active = pageType == PieceTab;
        RefreshBackpackNum();
        loopList.data = things;
        Select(things.Find(thing => IdOf(thing) == IdOf(Selected)) ?? things.FirstOrDefault());
    }

    private void Select(object? thing)
    {
        var isOther = IdOf(thing) != IdOf(Selected);
        Selected = thing;
        isHerChoice &= !isOther;
        btn_share.Interactable = thing is not null;
        if (thing is not null)
            ForgetNew(thing);
        ShowDetails(isOther);
        loopList.Refresh();
    }

    private void Recount()
    {
        loopList.Refresh();
        if (Selected is ProtoItem stack && DataCenter.Data.Items.GetValueOrDefault(stack.Id) is { Num: > 0 } rest)
            itemDetails.Show(rest, swings: false);
    }

    private void ShowDetails(bool swings = false)
    {
        pieceDetails.Node.Active = Selected is ProtoWidget && !isPiliang;
        itemDetails.Node.Active = Selected is ProtoItem && !isPiliang;
        batchDetails.Active = isPiliang;
        btn_piliangchushou.Node.Active = !isPiliang && Selected is ProtoItem stack && IsForSale(stack);
        if (Selected is ProtoWidget piece)
            pieceDetails.Show(piece, swings);
        else if (Selected is ProtoItem item)
            itemDetails.Show(item, swings);
    }

    /// <summary>The cell may have been hidden when its thing was taken away.</summary>
    private void CellDataChange(BackPackCell cell, object thing)
    {
        cell.Node.Active = true;
        seen.Add(thing);
        if (thing is ProtoWidget piece)
            cell.Refresh(piece);
        else
            cell.Refresh(DataCenter.Data.Items.GetValueOrDefault(((ProtoItem)thing).Id) ?? (ProtoItem)thing);
        var place = thing is ProtoItem chosen ? selectItem_list.IndexOf(chosen.Id) : -1;
        cell.Node.Find("select_")!.Active = place >= 0;
        cell.Node.Require<Label>("select_/fenjieIndexTxt").SetNumber(place + 1);
        cell.button.Selected = isPiliang ? place >= 0 : thing == Selected;
        cell.Node.Find("huangdian")!.Active = !isPiliang && thing is ProtoItem item && DataTools.JudgeBackpackItemCanUse(item.Id);
        cell.Node.Find("new_img")!.Active = IsNew(thing);
        cell.button.OnSwitch = _ =>
        {
            if (isPiliang)
            {
                RefreshPiliangChuShou((ProtoItem)thing);
                return;
            }

            Select(thing);
            isHerChoice = true;
        };
    }

    private void RefreshBackpackNum()
    {
        var text = DataTools.AreStoresFull ? NoRoomText : RoomText;
        rongliang.Text = DataTools.GetLanguageString(text, DataTools.GetBackPackVolume(), DataTools.GetBackPackMaxVolume());
        btn_extend.Interactable = StoresRoom.CanGrow;
    }
}
