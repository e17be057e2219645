using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

/// <summary>
/// What only the tower asks on the readiness page: the energy, refill tickets for more drops, an envelope for an easier boss, and
/// the properties that the bosses have today.
/// </summary>
public sealed class SpringFestivalForReadinessUI : Component
{
    private const int CostText = 10013606;
    private const int InUseText = 10013385, OfferText = 10013840, NoneText = 10013841;
    private const int AskText = 12861, NoEnvelopeText = 12862, EasiestText = 12863;

    [Part] private Button refreshButton = null!;
    [Part] private Label envelopes = null!, countText = null!, powerCostPerStageText = null!, toggleLabel = null!;
    [Part] private Toggle toggle = null!;
    [Part] private SpringFestivalClause[] clauses = [];

    private TowerStage shown = null!;
    private Action<TowerStage>? exchanged;

    private static int Coupons => DataTools.GetItemNum(FestivalTower.MutipleCouponItemIndex);
    private static int Envelopes => DataTools.GetItemNum(FestivalTower.EasierBossItem);

    private static bool IsSet => DataCenter.Data.protoTower is { UsedAwardTicketNum: > 0 };

    private bool TakesCoupons => !shown.IsExtra || shown.IsFinal;

    /// <param name="stage">The stage ahead.</param>
    /// <param name="easier">Gets the boss who has taken the place of this one.</param>
    /// <param name="isComingBack">
    /// Whether the player has only been away, and keeps what she has set. Otherwise the battle starts without tickets.
    /// </param>
    public void Refresh(TowerStage stage, Action<TowerStage> easier, bool isComingBack)
    {
        exchanged = easier;
        TurnTo(stage);
        countText.Text = $"x{Coupons}";
        toggle.Interactable = Coupons > 0 && TakesCoupons;
        if (isComingBack)
        {
            TakeChoice();
            return;
        }

        toggle.IsOn = false;
        UseCoupons(0);
    }

    /// <summary>Another boss, for whom she keeps what she has set.</summary>
    public void TurnTo(TowerStage stage)
    {
        shown = stage;
        powerCostPerStageText.Text = $"{GetLanguageString(CostText)}{stage.Cost}";
        refreshButton.Node.Active = stage.Boss is not null;
        if (stage.Boss is { } boss)
            refreshButton.Node.Get<GreyButton>()!.Offer(
                () => AskForEasier(boss), Envelopes > 0 && VariantOf(boss) + 1 < boss.StageIds.Length);
        envelopes.Text = $"x{Envelopes}";
        ShowProperties();
    }

    public void ShowProperties()
    {
        var properties = shown.Properties;
        foreach (var (index, clause) in clauses.Index())
        {
            clause.Node.Active = index < properties.Count;
            if (clause.Node.Active)
                clause.Show(properties[index]);
        }
    }

    protected override void OnCreate()
    {
        toggle.Changed += isOn =>
        {
            // The page only shows how it stands.
            if (isOn == IsSet)
                return;
            UseCoupons(isOn ? 1 : 0, () =>
            {
                if (isOn && Coupons > 1)
                    OLUIPage.ShowPage<SpringFestivalMutipleCouponSettingPage>((Action)TakeChoice);
            });
        };
    }

    private static int VariantOf(SpringFestivalStageExpandData boss) =>
        DataCenter.Data.protoTowerStage!.FinalBossStageExpandInfo[boss.StageId];

    private void UseCoupons(int count, Action? then = null) => ServerManager.SetupUsedAwardTicketNum(count).successAction = _ =>
    {
        ShowCoupons();
        then?.Invoke();
    };

    /// <summary>The player may have chosen none.</summary>
    private void TakeChoice()
    {
        if (!IsGone)
            toggle.IsOn = IsSet;
        ShowCoupons();
    }

    private void ShowCoupons()
    {
        if (IsGone)
            return;
        var isInUse = TakesCoupons && Coupons > 0 && IsSet;
        toggleLabel.Text = GetLanguageString(!TakesCoupons ? NoneText : isInUse ? InUseText : OfferText);
    }

    private void AskForEasier(SpringFestivalStageExpandData boss)
    {
        if (VariantOf(boss) + 1 >= boss.StageIds.Length)
            UGUITools.Tell(EasiestText);
        else if (Envelopes < 1)
            UGUITools.Tell(NoEnvelopeText, refusal: InterfaceSound.Error);
        else
            UGUITools.Ask(AskText, () => Exchange(boss));
    }

    private void Exchange(SpringFestivalStageExpandData boss)
    {
        refreshButton.Interactable = false;
        ServerManager.RefreshFinalBossStage(boss.StageId).successAction = _ =>
            exchanged?.Invoke(shown with { Stage = DatasManager.Get<StageData>(boss.StageIds[VariantOf(boss)])! });
    }
}

/// <summary>A property that the floor's bosses have today. A tap unfolds what it does.</summary>
public sealed class SpringFestivalClause : Component
{
    private const float illustrationFadeDuration = 0.3f;

    [Part(".")] private Button button = null!;
    [Part] private Image image = null!;
    [Part] private Label value = null!, caption = null!, illustrtionText = null!;
    [Part] private Node illustrationTransform = null!;

    private bool isUnfolded;

    public void Show(SpringFestivalPropertyData property)
    {
        image.Sprite = Game.Load<Sprite>(property.Icon);
        value.Text = property.BuffValueIllstration;
        caption.Text = property.BuffIllstration;
        illustrtionText.Text = property.BuffUnfoldIllstration;
    }

    protected override void OnCreate()
    {
        illustrationTransform.LocalScale = new Vector3(1, 0, 1);
        button.OnSwitch = _ => Fold(!(isUnfolded = !isUnfolded));
    }

    private void Fold(bool isFolded)
    {
        Tweens.StopAll(this);
        Tween.To(() => illustrationTransform.LocalScale.Y, isFolded ? 0 : 1, illustrationFadeDuration,
            height => illustrationTransform.LocalScale = new Vector3(1, height, 1)).On(this).InRealTime();
    }
}
