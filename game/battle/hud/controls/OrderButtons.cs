namespace Tideward.Battles.Hud;

/// <summary>The three orders to the pilots whom the player does not steer, and the tip that names the one just given.</summary>
public sealed class OrderButtons : Component
{
    /// <summary>For the modes Normal, Gather and Avoid.</summary>
    public Button[] buttons = [];

    /// <summary>The player has pressed one, be it the order that stood already.</summary>
    public bool hasChosen;

    [Part] private StateMachine teamChangeTip = null!;
    [Part] private IconSwitcher teamChangeIcon = null!;
    [Part] private Label teamChangeText = null!;

    public event Action? Changed;

    public void HideTip() => teamChangeTip.Node.Active = false;

    protected override void OnCreate()
    {
        foreach (var button in buttons)
            button.OnClick = Choose;
    }

    protected override void OnStart()
    {
        MarkOrder();
        HideTip();

        // Until then nobody sees the controls.
        Battle.instance.eventDispatcher.AddListener(BattleEvent.BATTLE_START, TellOrder);
    }

    private void Choose(Button button)
    {
        hasChosen = true;
        var mode = Array.IndexOf(buttons, button) + 1;
        if (mode == BattleUI.groupMode)
            return;
        BattleUI.groupMode = mode;
        Battle.instance.unitManager.playerManager.ResetAI();
        MarkOrder();
        TellOrder();
        Changed?.Invoke();
    }

    private void MarkOrder()
    {
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Node.Find("select")!.Active = i == BattleUI.groupMode - 1;
    }

    private void TellOrder()
    {
        if (BattleUI.groupMode == 0)
            return;
        teamChangeTip.Node.Active = true;
        teamChangeIcon.SelectIndex = BattleUI.groupMode - 1;
        teamChangeText.Text = BattleUI.groupModeName;
        teamChangeTip.Play(ViewMotion.Show);
    }
}
