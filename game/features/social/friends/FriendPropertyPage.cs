/*
 * Shows another player's record on a page of its own, together with her team and buttons for
 * adding, deleting or blocking her. RefreshData keeps the card, fills the labels and gauges, sets
 * the relation buttons and then registers the tabs. The team is drawn from the tab handler
 * instead, because it is skipped while its sheet is hidden. The relation comes from the player's
 * own friend list in DataCenter, not from the card, so RefreshButton runs again after each
 * successful request made here.
 */
namespace Tideward.Features.Social;

/// <summary>Another player's sea book, shown with her <see cref="ProtoFriendInfo"/>.</summary>
public sealed class FriendPropertyPage : OLUIPage<FriendPropertyUI>
{
    public FriendPropertyPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/FriendUI/FriendPropertyUI";

    public override void StepBack() => ui.backButton.Press();
}

/// <summary>
/// The other player's record, her team, and whether she is a friend. It opens at the sheet that was read last, since teams are
/// compared with each other.
/// </summary>
public sealed class FriendPropertyUI : BaseUI
{
    private const int StandingText = 10055004;
    private const int DatePattern = 10010714, RequestSentText = 15036, BlockQuestion = 15035, UnblockQuestion = 14946;
    private const int BlockText = 10013823, DeleteText = 10013708, UnblockText = 10013825;

    [Part] public Button backButton = null!;
    [Part] private Button addFriendButton = null!, deleteFriendButton = null!, copyButton = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private EnableSwitch sheets = null!;
    [Part] private PilotPicture Pliot = null!;
    [Part] private Image titleicon = null!;
    [Part] private Label mightTxt = null!;
    [Part] private Label deleteText = null!, NameTxt = null!, titleTxt = null!, levelTxt = null!, IdTxt = null!;
    [Part] private Label titleNameTxt = null!, shangjinValueTxt = null!, equipValue = null!, roleValue = null!;
    [Part] private Meter levelslider = null!, equipslider = null!, roleslider = null!;
    [Part] private Node facts = null!, figures = null!, counts = null!, passed = null!, teamParent = null!;
    [Stored] private string[] tabNames = [];

    /// <summary>
    /// Shared by all instances. 0 means not counted yet.
    /// </summary>
    private static int totalStageCount;

    private ProtoFriendInfo protoFriendInfo = null!;

    public override void RefreshData(object? data)
    {
        // Data of another type, or none, keeps the card shown before. The first call must
        // therefore bring a ProtoFriendInfo, as the next line reads from it.
        protoFriendInfo = data as ProtoFriendInfo ?? protoFriendInfo;
        RefreshDetail(protoFriendInfo, protoFriendInfo.FriendData ?? new());
        RefreshButton();
        tabs.action = tab =>
        {
            LastTabs.Note(nameof(FriendPropertyUI), tab);
            // The sheet has to be switched first, since RefreshBattleGroup asks whether the team
            // is visible.
            sheets.SetActive(tab);
            RefreshBattleGroup();
        };
        // Registered after the action is set, so that the handler is there for the tab remembered
        // from last time.
        tabs.RegisterButton(tabNames, LastTabs.Of(nameof(FriendPropertyUI)));
    }

    protected override void OnCreate()
    {
        backButton.OnClick = _ => OLUIPage.ClosePage(page);
        copyButton.OnClick = _ => FriendPageUI.CopyUID(protoFriendInfo.Id);
    }

    /// <summary>
    /// Counts the stages that TellsStory accepts and keeps the result, so that the whole stage
    /// table is not walked for every card.
    /// </summary>
    private static int GetTotalStageCount() => totalStageCount = totalStageCount > 0
        ? totalStageCount
        : DatasManager.Gets<StageData>().Count(StageProgress.TellsStory);

    /// <summary>
    /// Gives the bar the plain share and the label a percentage with two decimals, whose fraction
    /// is set smaller. 37 of 120 gives the bar 0.308 and the label
    /// "30&lt;size=14&gt;.83%&lt;/size&gt;".
    /// </summary>
    private static void SetSlider(Meter bar, Label text, int count, string totalKey)
    {
        var share = count / DataTools.GetSystemData<float>(totalKey);
        bar.Value = share;
        text.Text = $"{share * 100:0.00}%".Replace(".", "<size=14>.") + "</size>";
    }

    /// <summary>
    /// Writes the values to the children by position, so the order of the arguments is the order in
    /// the prefab, and the list needs at least as many children as values. Numbers are grouped and
    /// lose their decimals, strings pass unchanged, and null leaves the label empty.
    /// </summary>
    private static void Fill(Node list, params ReadOnlySpan<object?> values)
    {
        for (var i = 0; i < values.Length; i++)
            list.Children[i].Require<Label>("lbl_Value").Text = $"{values[i]:N0}";
    }

    private void RefreshDetail(ProtoFriendInfo card, ProtoFriendData data)
    {
        Pliot.Show(DatasManager.Get<GirlSkinData>(card.HeadGirlSkinId), Mood.Smile);
        NameTxt.Text = card.Name;
        titleTxt.Text = DatasManager.Get<BountyLevelData>(card.PlayerTitle)?.BoutyTitle ?? "";
        levelTxt.Text = $"LV.{card.Level}";
        IdTxt.Text = $"ID {card.Id}";
        // A level without a row, or one that needs no experience, divides by 1 instead of 0. The
        // cast keeps the fraction: 450 of 600 fills 0.75.
        levelslider.Value = data.PlayerExp / (float)Math.Max(1, DatasManager.TryGet1<UserLevelData>(card.Level)?.UserExp ?? 1);

        // Titles that come with an item have no bounty of their own.
        var earned = DatasManager.Gets<BountyLevelData>()
            .Where(title => title.TitleType == TitleType.BountyTitle && title.Bouty <= data.BountyPoint)
            .MaxBy(title => title.Bouty);
        // This is the title with the highest bounty that her points reach. With titles at 100, 500
        // and 2000, 700 points earn the one at 500. Below the lowest there is none, and the name
        // stays empty.
        titleNameTxt.Text = earned?.BoutyTitle ?? "";
        titleicon.Sprite = Game.Load<Sprite>(earned?.TitleImage ?? "");
        shangjinValueTxt.SetNumber(data.BountyPoint, "N0");
        mightTxt.Text = DataTools.GetLanguageString(StandingText, $"{card.BattlePower:N0}", $"{data.BountyPoint:N0}");

        // These are mostly ready-made strings, which Fill leaves as they are. The 0% format
        // multiplies by 100 itself, so 30 of 120 story stages read 25%.
        Fill(
            facts,
            data.BirthDay.ToString(DataTools.GetLanguageString(DatePattern)),
            $"{data.FriendCount}/{FriendPageUI.FriendMaxNum}",
            DatasManager.TryGet1<StageData>(data.StageProgress)?.Title ?? "",
            $"{(float)data.StoryProgress / Math.Max(1, GetTotalStageCount()):0%}",
            $"{data.UnLockArea}/{DatasManager.Gets<AreaData>().Length}");
        // The stamps count downwards from the area before UnLockArea. With 3 they ask for areas 2,
        // 1, 0 and then -1, and a stamp whose area has no row is hidden and its label emptied.
        foreach (var (index, stamp) in passed.Children.Index())
        {
            var area = DatasManager.TryGet1<AreaData>(data.UnLockArea - 1 - index);
            stamp.Active = area is not null;
            stamp.Require<Label>("area").Text = area?.Name ?? "";
        }

        Fill(
            figures,
            data.MissionCompleteCount, data.HotMissionCompleteCount, data.BattleMaxDamage,
            data.StageMaxDamage, data.SkillEnemyCount, data.UseSkillCount);
        Fill(counts, data.WidgetCount, data.WeaponCount, data.GirlCount, data.GirlSSRCount);
        // This gauge takes CollectWidgetCount, while the list above shows WidgetCount. The keys
        // are looked up as text in the system data, so they must match it to the letter.
        SetSlider(equipslider, equipValue, data.CollectWidgetCount, "部件数量上限");
        SetSlider(roleslider, roleValue, data.GirlCount, "机师数量上限");
    }

    /// <summary>Puts the mecha together only while they are visible.</summary>
    private void RefreshBattleGroup()
    {
        // Nothing is lost by leaving here, because the tab handler calls again once another sheet
        // is shown.
        if (!teamParent.ActiveInTree)
            return;
        // Hidden groups are counted too, so that each place keeps its number. A place beyond the
        // end of her team gets null.
        foreach (var (place, card) in teamParent.GetAllBelow<FriendBattleGroup>(includeInactive: true).Index())
            card.Refresh(protoFriendInfo.Girls.ElementAtOrDefault(place));
    }

    /// <summary>
    /// Sets both buttons from the relation. Adding is offered to strangers and to those who have
    /// asked themselves. The other button deletes a friend, unblocks a blocked player and blocks
    /// anybody else, so its text and its handler are chosen together.
    /// </summary>
    private void RefreshButton()
    {
        // The handlers below capture this id, so a request goes to the player for whom the buttons
        // were set.
        var id = protoFriendInfo.Id;
        // A player who is not in the list counts as None.
        var relation = DataCenter.Data.protoFriends.GetValueOrDefault(id)?.FriendType ?? FriendTypes.None;
        addFriendButton.Node.Active = relation is FriendTypes.None or FriendTypes.ByRequest;
        addFriendButton.OnClick = _ => ServerManager.RequestAddFriend(id).successAction = _ =>
        {
            UGUITools.Tell(RequestSentText);
            RefreshButton();
        };
        (deleteText.TextId, deleteFriendButton.OnClick) = relation switch
        {
            FriendTypes.Friend => (DeleteText, _ => FriendTemplate.AskToDelete(id, RefreshButton)),
            FriendTypes.Shield => (UnblockText, _ => UGUITools.Ask(
                UnblockQuestion, () => ServerManager.UnShieldFriend(id).successAction = _ => RefreshButton())),
            _ => (BlockText, (Action<Button>)(_ => UGUITools.Ask(
                BlockQuestion, () => ServerManager.ShieldFriend(id).successAction = _ => RefreshButton()))),
        };
    }
}
