namespace Tideward.Account;

/// <summary>The names by their profiles' numbers, and what gets the chosen number, or none when the player backs out.</summary>
public sealed record ProfileChoice(IReadOnlyDictionary<int, string> Names, Action<int?> Chosen);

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
        newProfile.OnClick = _ => Choose(Choice.Names.Keys.Max() + 1);
        cancel.OnClick = _ => Choose(null);
        profiles.DataChangeCallback = (cell, profile) => Show(cell, (int)profile);
        profiles.data = Choice.Names.Keys.Order().ToArray();
    }

    internal void Choose(int? profile)
    {
        var choice = Choice;
        OLUIPage.ClosePage(page!);
        choice.Chosen(profile);
    }

    private void Show(Node cell, int profile)
    {
        cell.Name = $"Profile{profile}";
        cell.Require<Label>("Detail").SetNumber(profile, "'No. '0");
        var name = Choice.Names[profile];
        cell.Require<Label>("Title").Text = name;
        cell.Find("Nameless")!.Active = name.Length == 0;
        cell.Get<Button>()!.OnClick = _ => Choose(profile);
    }
}
