namespace Tideward.Features.Main;

/// <summary>Asks a new player for her name, and disappears when the server has accepted one.</summary>
public sealed class MainPlayInfoRegister : BaseUI
{
    private const int EmptyText = 10010676;
    private const int TooLongText = 10010677;
    private const int ForbiddenText = 10010678;

    /// <summary>Suggestions. One stands in the form, so that a player without a keyboard can sign too.</summary>
    public string[] names = [];

    [Part] private TextField nameField = null!;
    [Part] private Button btn_name = null!, btn_other = null!;
    [Part] private Node nameObject = null!;
    [Part] private Label birthdayObject = null!;

    private int next;

    /// <summary>Empty once the player has touched it. She signs with no name that she has not read.</summary>
    private string Suggested
    {
        get;
        set
        {
            field = value;
            btn_name.IsAnswer = value.Length > 0;

            // It goes with the first letter, so it takes no room from her own name.
            nameField.Limit = Nicknames.LongestName + value.Length;
        }
    } = "";

    protected override void OnCreate()
    {
        btn_name.OnClick = _ => Run(SendChangeName(nameField.Text));
        btn_other.OnClick = _ =>
        {
            Suggest();
            Pointer.Focus = nameField.Node;
        };
        nameField.Changed += Correct;
        next = Whim.Range(0, names.Length);
        Suggest();
        nameField.Submitted += _ => Sign();
    }

    protected override void OnStep()
    {
        if (PadHand.LetsGoOn && Pointer.Enabled && OLUIPage.GetLastPage() is MainPage)
            Sign();
    }

    /// <summary>By a key. Whoever still hammers for the title has seen neither the form nor the name that is suggested.</summary>
    private void Sign()
    {
        if (btn_name.Readiness < 1)
            Pointer.Focus = nameField.Node;
        else
            btn_name.Press();
    }

    private void Suggest()
    {
        Suggested = "";
        nameField.Text = names[next++ % names.Length];
        Suggested = nameField.Text;
    }

    /// <summary>The first letter takes the place of the suggestion, and deleting one letter of it deletes it all.</summary>
    private void Correct(string typed)
    {
        var own = Suggested.Length == 0 ? typed
            : typed.StartsWith(Suggested) ? typed[Suggested.Length..]
            : Suggested.StartsWith(typed) ? ""
            : typed;
        Suggested = "";
        nameField.Text = Nicknames.WithoutPictographs(own);
    }

    private IEnumerator<Wait> SendChangeName(string name)
    {
        var objection = name.Length == 0 ? EmptyText
            : name.Length > Nicknames.LongestName ? TooLongText
            : name.Any(Nicknames.IsForbidden) ? ForbiddenText
            : 0;
        if (objection != 0)
        {
            UGUITools.Tell(objection);
            yield break;
        }

        var naming = ServerManager.SetPlayerNickName(name);
        yield return naming;
        if (!naming.IsSuccess())
            yield break;
        ZEVavaDor.createRole(name, $"{DataCenter.Data.User.UserId}");
        ZEVavaDor.Data_Register();
        ZEVavaDor.SendFunnel("07_Nickname_Create", save: true);
        ShowBirthdayUI();
        HideAndPlayAnim();
    }

    /// <summary>The player is not asked for a birthday: the form is stamped with the day of the first login.</summary>
    private void ShowBirthdayUI()
    {
        nameObject.Active = false;
        birthdayObject.Node.Active = true;
        birthdayObject.Text = DataTools.ToDateString(DataCenter.Data.User.BirthDay);
    }
}
