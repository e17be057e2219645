namespace Tideward.Account;

/// <summary>
/// Asks who plays. It is shown with the action that gets the profile's number, or none when the player backs out.
/// </summary>
public sealed class ProfilePage : OLUIPage<ProfileView>
{
    public ProfilePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = nameof(ProfileView);
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.Choose(null);
}

/// <summary>The profiles on this machine, to choose one from.</summary>
public sealed class ProfileView : BaseUI
{
    [Part] private LoopList profiles = null!;
    [Part] private Button newProfile = null!, cancel = null!;

    public override void RefreshData(object? data)
    {
        newProfile.OnClick = _ => Choose(DesktopAccounts.Count + 1);
        cancel.OnClick = _ => Choose(null);
        profiles.DataChangeCallback = (cell, profile) => Show(cell, (int)profile);
        profiles.data = Enumerable.Range(1, DesktopAccounts.Count).ToArray();
    }

    internal void Choose(int? profile)
    {
        var chosen = page!.data as Action<int?>;
        OLUIPage.ClosePage(page);
        chosen?.Invoke(profile);
    }

    private void Show(Node cell, int profile)
    {
        cell.Name = $"Profile{profile}";
        cell.Require<Label>("Detail").SetNumber(profile, "'No. '0");
        var name = DesktopAccounts.NameOf(profile);
        cell.Require<Label>("Title").Text = name;
        cell.Find("Nameless")!.Active = name.Length == 0;
        cell.Get<Button>()!.OnClick = _ => Choose(profile);
    }
}
