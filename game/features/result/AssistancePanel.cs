namespace Tideward.Features.Result;

/// <summary>After a lost ability test: offers to call other players to the boss, whom they find by its code.</summary>
public sealed class AssistancePanel : Component
{
    private const float SpinSeconds = 0.8f;

    /// <summary>Who may answer, in the order of the server's modes.</summary>
    public Toggle[] sos_buttons = [];

    [Part] private Node digits = null!;
    [Part] private Button btn_codeCopy = null!, btn_giveup = null!, btn_help = null!;

    private int sosType => Array.FindIndex(sos_buttons, kind => kind.IsOn);

    public void StepOn() => btn_help.Press();

    /// <summary>The countdown on the help button calls by itself if the player does not decide.</summary>
    public void ShowSOS(StageData stage, Action leave)
    {
        Node.Active = btn_help.IsAnswer = true;
        Lull.Begin(Node);
        var code = $"{Math.Max(0, DataCenter.Data.protoATPlayer.PreBossUuid)}";
        var numText = digits.GetAllBelow<Label>();
        foreach (var (label, digit) in numText.Zip(code.PadLeft(numText.Length, '0')[^numText.Length..]))
            label.DONumber(0, digit - '0', SpinSeconds);

        sos_buttons[0].IsOn = true;
        sos_buttons[1].Interactable = DataCenter.Data.protoFriends.Values.Any(each => each.FriendType == FriendTypes.Friend);
        btn_codeCopy.OnClick = _ => Clipboard.Text = code;
        btn_giveup.OnClick = _ => Leave();
        btn_help.OnClick = _ => ServerManager.ATInitiateAssistBattle(stage.ID, sosType).successAction = _ => Leave();

        void Leave()
        {
            Node.Active = false;
            leave();
        }
    }
}
