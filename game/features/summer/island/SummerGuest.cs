namespace Tideward.Features.Summer;

/// <summary>One of the pilots who have come to the beach, as a page lists them: "outfit,template;outfit,template".</summary>
public static class SummerGuest
{
    /// <summary>Puts one of the pilots into the node, and returns her name.</summary>
    public static string Show(string guests, Node parent)
    {
        var all = guests.Split(';', StringSplitOptions.RemoveEmptyEntries);
        if (all.Length == 0)
            return "";
        var (outfit, template) = all[Whim.Range(0, all.Length)].Split(',') is [var id, var name] ? (int.Parse(id), name) : (0, "");
        if (DatasManager.Get<GirlSkinData>(outfit) is not { } skin)
            return "";
        parent.DestroyChildren();
        var guest = Game.Load<Template>(template)!.Spawn(parent);
        guest.Name = "pilot";
        guest.GetBelow<PilotPicture>()!.Show(skin, Mood.Smile);
        var pilot = DatasManager.Get<GirlData>(skin.GirlId)!.Name;
        return skin.SkinName == pilot ? pilot : $"{pilot}・{skin.SkinName}";
    }
}
