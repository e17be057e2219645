using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>Salt, queue numbers and tea, on the beach and over its stages. A press on the tea leads to more.</summary>
public sealed class SummerActivityGoldBar : Component
{
    [Part] private Button btn_Power = null!;
    [Part("btn_Power/Amount")] private Label txt_Power = null!;

    protected override void OnCreate() => btn_Power.OnClick = _ => OLUIPage.ShowPage<SummerActivityPowerExchange>();

    protected override void OnEnable()
    {
        MessageCenter.AddListener(MsgType.ProtoItemChanged, Change);
        Change();
    }

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, Change);

    private void Change()
    {
        if (DatasManager.isInit && DatasManager.TryGet1<ItemData>(DataTools.SummerActivityPowerID) is { } tea)
            txt_Power.Text = $"{DataTools.GetMoneyValue(DataTools.GetSummerActivityTicketNum(tea.ID))}/{tea.OverlyingLimit}";
    }
}
