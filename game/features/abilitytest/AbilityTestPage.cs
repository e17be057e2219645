namespace Tideward.Features.AbilityTest;

/// <summary>The licence exams, and those of others that the player can help with.</summary>
public sealed class AbilityTestPage : OLUIPage<AbilityTestUI>
{
    private HttpManager.Operation? asked;

    public AbilityTestPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/AbilityTestUI/AbilityTestUI";

    protected override Type Behind => typeof(ChapterPage);

    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    /// <summary>The calls for help bring the player's energy along.</summary>
    protected override void StartLoad() => asked = ServerManager.ATGetAssistRecord(false);
}

public sealed class AbilityTestDoor() : Door(ButtonOpenType.AbilityTest)
{
    /// <summary>The lamp for which the player called others is out.</summary>
    public override bool IsLit => DataCenter.Data.protoATPlayer.EndedCall != 0;

    public override IEnumerable<Source> SourcesOf(int item)
    {
        if (item == DataTools.GetMoneyId(MoneyType.AptitudeTestToken) || SceneType.AbilityTest.Brings(item))
            yield return new(SourceKind.Challenge, Feature);
        if (DataTools.IsSoldIn(DatasManager.Gets<AptitudeTestData>()[0].ShopID, item))
            yield return new(SourceKind.Stall, Feature);
    }

    public override bool LeadsTo(OLUIPage page) => page is AbilityTestPage;

    public override void Open() => OLUIPage.ShowPage<AbilityTestPage>();
}
