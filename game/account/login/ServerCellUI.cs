namespace Tideward.Account;

/// <summary>One server in the list or on a card: its name, how busy it is, and whether the player has a ship there.</summary>
public sealed class ServerCellUI : Component
{
    [Part(".")] private Button button = null!;
    [Part] private Label serverName = null!;
    [Part] private Image state_img = null!;
    [Part] private Node role_tag = null!, normal = null!, nosignal = null!;
    [Stored] private Color[] busyColors = [];
    [Stored] private Color closedColor = Color.Grey;

    public void Show(ServerData server, bool hasRole, bool isSelected, Action select)
    {
        var isReal = server.id > 0;
        normal.Active = button.Enabled = isReal;
        nosignal.Active = !isReal;
        serverName.Text = server.name;
        role_tag.Active = hasRole;
        state_img.Color = server.state switch
        {
            0 => busyColors[Math.Clamp(server.showState, 0, busyColors.Length - 1)],
            ServerData.Full => busyColors[^1],
            _ => closedColor,
        };
        button.Selected = isSelected;
        button.OnClick = _ => select();
    }
}
