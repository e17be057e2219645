namespace Tideward.Features.Main;

/// <summary>Asks a new player for her name, and disappears when the server has accepted one.</summary>
public sealed class MainPlayInfoRegister : BaseUI
{
    private const int EmptyText = 10010676;
    private const int TooLongText = 10010677;
    private const int ForbiddenText = 10010678;

    [Part] private TextField nameField = null!;
    [Part] private Button btn_name = null!;
    [Part] private Node nameObject = null!;
    [Part] private Label birthdayObject = null!;

    protected override void OnCreate()
    {
        btn_name.OnClick = _ => Run(SendChangeName(nameField.Text));
        nameField.Changed += typed => nameField.Text = string.Concat(typed.Where(sign => !Nicknames.IsPictograph(sign)));
        nameField.Submitted += _ => btn_name.Press();
    }

    private IEnumerator<Wait> SendChangeName(string name)
    {
        var objection = name.Length == 0 ? EmptyText
            : name.Length > Nicknames.LongestName ? TooLongText
            : name.Any(Nicknames.IsForbidden) ? ForbiddenText
            : 0;
        if (objection != 0)
        {
            UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(objection));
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
