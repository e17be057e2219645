namespace Tideward.Account;

/// <summary>Who there is to choose from.</summary>
/// <param name="Names">By the profiles' numbers.</param>
/// <param name="Chosen">Gets the chosen number, or none when the player backs out.</param>
/// <param name="Delete">Deletes a profile, and calls back when it is gone.</param>
public sealed record ProfileChoice(Dictionary<int, string> Names, Action<int?> Chosen, Action<int, Action> Delete);

/// <summary>Asks who plays. It is shown with a <see cref="ProfileChoice"/>.</summary>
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

    private ProfileChoice Choice => (ProfileChoice)page!.data!;

    public override void RefreshData(object? data)
    {
        newProfile.OnClick = _ => Choose(Choice.Names.Keys.DefaultIfEmpty().Max() + 1);
        cancel.OnClick = _ => Choose(null);
        profiles.DataChangeCallback = (cell, profile) => Show(cell, (int)profile);
        List();
    }

    internal void Choose(int? profile)
    {
        var choice = Choice;
        OLUIPage.ClosePage(page!);
        choice.Chosen(profile);
    }

    private void List() => profiles.data = Choice.Names.Keys.Order().ToArray();

    private void Show(Node cell, int profile)
    {
        cell.Name = $"Profile{profile}";
        cell.Require<Label>("Detail").SetNumber(profile, "'No. '0");
        var name = Choice.Names[profile];
        cell.Require<Label>("Title").Text = name;
        cell.Find("Nameless")!.Active = name.Length == 0;
        cell.Get<Button>()!.OnClick = _ => Choose(profile);
        cell.Require<Button>("dismiss").OnClick = _ => OLUIPage.ShowPage<DeleteAccountAlert>(
            new Farewell(name, () => Choice.Delete(profile, () =>
            {
                Choice.Names.Remove(profile);
                List();
            })));
    }
}
