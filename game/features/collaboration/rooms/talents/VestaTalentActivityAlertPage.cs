/*
 * Shows one talent with its present effect, the effect of the next level and the price of that
 * level, and buys it. RefreshData hands the talent row to Show, which fills the labels and decides
 * what the button will do. A press that passes the room check starts Send, a coroutine that pays
 * through the server, waits for a flying effect and calls Show again, so the pop-up moves on to
 * the level after. The row is kept in data so that Send can use it.
 */
using Tideward.Features.Harbour;
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>What a talent does now and would do next, and what that costs. Show it with the row of the talent.</summary>
public sealed class VestaTalentActivityAlertPage : GuestPopUpPage<VestaTalentActivityAlert>
{
    public override void StepOn() => ui.btn.Press();
}

public sealed class VestaTalentActivityAlert : BaseUI
{
    private const int LearnText = 10050740, RaiseText = 10050741, TooFewText = 10050742, RoomTooLowText = 10014125;
    private const int AddedProperty = 161, AddedPercent = 160;
    private const float WordSpeed = 0.5f;

    private static readonly Color Warning = Palette.ShortOnDark;

    [Part] public Button btn = null!;
    [Part] private Button btn_close = null!, btn_close2 = null!;
    [Part] private Label effNameText = null!, effDescText = null!, currentEffNum = null!, nextEffNum = null!;
    [Part("btn/Text")] private Label btn_text = null!;
    [Part] private Node left2 = null!, costs = null!;
    [Part] private Box endTransform = null!;
    [Part] private NeedCell[] items = [];

    private MCVTechTreeData data = null!;

    public override void RefreshData(object? row) => Show((MCVTechTreeData)row!);

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_close.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);
    }

    /// <summary>
    /// A property effect is held as a fraction and is rounded to whole percent, so 0.05 gives "5%";
    /// a percent effect shows Param2 as it stands. Other types, or an effect without a row, give
    /// "0".
    /// </summary>
    private static string GetEffText(MCVTechTreeLevelData? level) =>
        DatasManager.TryGet1<MCVGirlSkillEffectData>(level?.Effect ?? 0) switch
        {
            { EffectType: AddedProperty } effect => $"{MathF.Round(effect.GirlProperty.values.FirstOrDefault() * 100)}%",
            { EffectType: AddedPercent } effect => $"{effect.Param2}%",
            _ => "0",
        };

    private void Show(MCVTechTreeData talent)
    {
        data = talent;
        var (level, next) = (talent.GetCurrentLevel(), talent.NextLevel());
        // Level 0 means not learned yet, and no level row is looked up for it.
        var now = level > 0 ? DatasManager.DataUtils.GetMCVTechTreeLevelData(talent.ID, level) : null;
        effNameText.Text = talent.Name;
        // At the top there is no next level, so the text falls back to the present one. A talent
        // must have at least one of the two.
        effDescText.Text = DatasManager.Get<MCVGirlSkillEffectData>((next ?? now)!.Effect)!.EffectDesc;
        currentEffNum.Text = now is null ? "0%" : GetEffText(now);
        nextEffNum.Text = next is null ? "" : GetEffText(next);
        left2.Active = costs.Active = btn.Node.Active = next is not null;
        btn_text.Text = GetLanguageString(level == 0 ? LearnText : RaiseText);
        if (next is null)
            return;

        btn.Price = Payment.Of(Goods.In(next.ItemCost));
        NeedCell.Fill(items, [.. Goods.In(next.ItemCost)]);
        // The room is judged here, when the pop-up is drawn, and not at the press. A room that is
        // too low gets a handler that only explains, so Send need not test for it.
        btn.OnClick = VestaTechTaskUI.Room.Level < next.VestaTechLevel
            ? _ => UGUITools.ShowFloatWords(
                GetLanguageString(RoomTooLowText) + next.VestaTechLevel, Warning, speed: WordSpeed, refusal: InterfaceSound.Locked)
            : _ => Run(Send(next));
    }

    private IEnumerator<Wait> Send(MCVTechTreeLevelData next)
    {
        // Tested before the lock and the request, so a player who is short gets a message and
        // nothing is sent.
        if (Goods.In(next.ItemCost).Any(cost => !cost.IsHeld))
        {
            GuestTexts.Tell(TooFewText);
            yield break;
        }

        // Released when the coroutine ends, also on the early exit after a refused request.
        using var inputLock = OLUIRoot.LockInput();
        var learned = ServerManager.TechTreeNodeLevelUp(data.ID);
        yield return learned;
        if (!learned.IsSuccess())
            yield break;
        OLUIPage.GetUIPage<VestaTalentPage>(includeInactive: true)?.ui.RefreshTalentList();
        var hasLanded = false;
        // The callback sets the flag that the next step waits for, so the new level is drawn once
        // the effect has landed.
        AwardBulletEffect.Create(btn.Box, endTransform, () => hasLanded = true);
        yield return Wait.Until(() => hasLanded);
        Show(data);
    }
}
