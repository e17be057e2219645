/*
 * Shows what came of answers given to pilots: one popup for a single answer, another for a whole
 * quick round. Receive starts the single case: it looks up the answer, asks the server for the
 * award and opens the popup with a Moment. The round's popup takes nothing from its page data but
 * builds its Moments from DataCenter.Data.protoQuickBubble, which its button clears on closing.
 * Both popups take name, icon and gain from Moment, so an answer reads the same in either.
 */
namespace Tideward.Features.Harbour;

/// <summary>An answer that a pilot was given, and that has now had a result.</summary>
public sealed record Moment(int PilotId, MCVGirlBubbleData Answer)
{
    /// <summary>
    /// Falls back to the skin found by the pilot's id when the player's data has no such pilot, or
    /// when the worn skin's id has no row.
    /// </summary>
    public GirlSkinData Skin =>
        DataCenter.Data.Girls.TryGetValue(PilotId, out var pilot)
        && DatasManager.Get<GirlSkinData>(pilot.CurrentSKinId) is { } worn
        ? worn
        : DataTools.GetGirlSkinDataByGrilId(PilotId)!;

    public string PilotName => DatasManager.Get<GirlData>(PilotId)!.Name;

    /// <summary>What the pilot gives, or has improved in.</summary>
    public string Gain => Answer.AwardShow switch
    {
        BubbleAward.Item => $"{DatasManager.Get<ItemData>(Answer.ItemID)!.Name} ×{Answer.ItemNum}",
        BubbleAward.Skill => DatasManager.Get<MCVGirlSkillData>(Answer.SkillID)!.SkillName,
        _ => DatasManager.Get<MCVNatureIdData>(Answer.NatureAdd[0, 0])!.Desc
            + $"{DataTools.GetLanguageString(10013143)}{Answer.NatureAdd[0, 1]}",
    };

    /// <summary>
    /// Only an item brings an icon from its own row; the other awards use fixed names. The default
    /// arm has to cover the same awards as the default arm of Gain, since the two are shown
    /// together.
    /// </summary>
    public string Icon => Answer.AwardShow switch
    {
        BubbleAward.Item => DatasManager.Get<ItemData>(Answer.ItemID)!.Icon,
        BubbleAward.Skill => "icon_light-bulb",
        _ => "icon_heart-plus",
    };
}

/// <summary>The result of a moment with a pilot. The moment is the page's data.</summary>
public sealed class MCVroleAwardAlertPage : OLUIPage<MCVroleAwardAlertUI>
{
    public MCVroleAwardAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(MCVroleAwardAlertUI);

    /// <summary>
    /// Stepping back presses the button instead of closing the page directly, so that its handler
    /// also asks the server for the pilot's next bubble.
    /// </summary>
    public override void StepBack() => ui.btn_complete.Press();

    public override void StepOn() => ui.btn_complete.Press();

    /// <summary>Takes what has come of the answer that the pilot got.</summary>
    public static void Receive(int pilot, Action received)
    {
        // Looked up before the request goes out, so the callback keeps the answer that was given,
        // whatever BubbleInfo holds after the response. Without a bubble for this pilot the line
        // throws and nothing is sent.
        var answer = DatasManager.Get<MCVGirlBubbleData>(DataCenter.Data.MCVProtoGirlBubbleDic[pilot].BubbleInfo!.BubbleId)!;
        ServerManager.MCVRecieveBubbleAward(pilot).successAction = _ =>
        {
            // The caller's action runs before the popup opens, and only if the request succeeds.
            received();
            ShowPage<MCVroleAwardAlertPage>(new Moment(pilot, answer));
        };
    }
}

public sealed class MCVroleAwardAlertUI : BaseUI
{
    [Part] public Button btn_complete = null!;
    [Part] private Button btn_change = null!;
    [Part] private Image figure = null!, icon = null!;
    [Part] private Label getText = null!, itemName = null!, itemDesc = null!, outcome = null!;

    /// <summary>
    /// Set by RefreshData and read by the button handlers at the time of a press, so handlers made
    /// in OnCreate act on the moment shown last.
    /// </summary>
    private Moment moment = null!;

    public override void RefreshData(object? data)
    {
        moment = (Moment)data!;
        var answer = moment.Answer;
        figure.Sprite = SmallPilot.Of(moment.Skin, isGlad: true);
        icon.Print(moment.Icon);
        outcome.Text = DatasManager.TryGet1<MCVGirlBubbleMomentData>(answer.Moment)?.Outcome ?? "";
        getText.Text = moment.PilotName + DataTools.GetLanguageString(answer.AwardShow switch
        {
            BubbleAward.Item => 10013141,
            BubbleAward.Skill => 10013144,
            _ => 10013142,
        });
        itemName.Text = moment.Gain;
        itemDesc.Text = answer.AwardShow switch
        {
            BubbleAward.Item => DatasManager.Get<ItemData>(answer.ItemID)!.Description,
            BubbleAward.Skill => DatasManager.Get<MCVGirlSkillData>(answer.SkillID)!.SkillDesc,
            _ => DatasManager.Get<MCVNatureIdData>(answer.NatureAdd[0, 0])!.NatureDesc,
        };
        // Leads to the pilot's own page, which is offered only when the award is a skill.
        btn_change.Node.Active = answer.AwardShow == BubbleAward.Skill;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_complete.OnClick = _ =>
        {
            OLUIPage.ClosePage(page);

            // The pilot may want something else right away.
            ServerManager.Try2AppearBubble(moment.PilotId).successAction = _ => OLUIPage.GetUIPage<BaseCarPage>()?.ui.Refresh();
        };
        btn_change.OnClick = _ =>
        {
            OLUIPage.ClosePage(page);
            OLUIPage.ShowPage<CharacterPage>(
                new CharacterShowData(DataCenter.Data.Girls[moment.PilotId], isShare: false, CharacterShowData.FromBase));
        };
    }
}

/// <summary>The results of a quick round to everybody who wanted something.</summary>
public sealed class MCVroleALLAwardAlertPage : OLUIPage<MCVroleALLAwardAlertUI>
{
    public MCVroleALLAwardAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(MCVroleALLAwardAlertUI);

    /// <summary>
    /// Goes through the button because its handler is what clears the round's results; closing the
    /// page directly would leave them in the shared data.
    /// </summary>
    public override void StepBack() => ui.btn_complete.Press();

    public override void StepOn() => ui.btn_complete.Press();
}

public sealed class MCVroleALLAwardAlertUI : BaseUI
{
    [Part] public Button btn_complete = null!;
    [Part] private LoopList loop = null!;

    public override void RefreshData(object? data)
    {
        loop.ResetPosition();
        // Flattens the dictionary into one Moment per answer: pilot 7 with answers 31 and 32 gives
        // two cells, both for pilot 7. Without a round the list is empty.
        loop.data = (DataCenter.Data.protoQuickBubble?.GirlID2BubbleDic ?? [])
            .SelectMany(pilot => pilot.Value.Select(id => new Moment(pilot.Key, DatasManager.Get<MCVGirlBubbleData>(id)!)))
            .ToList();
        loop.PlayCellShowAnim(8);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_complete.OnClick = _ =>
        {
            DataCenter.Data.protoQuickBubble = null;
            OLUIPage.ClosePage(page);
        };
        // The list hands its items over untyped, so loop.data may hold nothing but Moments, or the
        // cast throws.
        loop.DataChangeCallback = (cell, moment) => cell.Get<MomentCell>()!.Show((Moment)moment);
    }
}

public sealed class MomentCell : Component
{
    [Part] private Image portrait = null!, icon = null!;
    [Part] private Label pilotName = null!, gain = null!, outcome = null!;

    public void Show(Moment moment)
    {
        outcome.Text = DatasManager.TryGet1<MCVGirlBubbleMomentData>(moment.Answer.Moment)?.Outcome ?? "";
        portrait.Sprite = Game.Load<Sprite>(moment.Skin.HeadIcon);
        icon.Print(moment.Icon);
        (pilotName.Text, gain.Text) = (moment.PilotName, moment.Gain);
    }
}
