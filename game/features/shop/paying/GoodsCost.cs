namespace Tideward.Features.Shop;

/// <summary>What something takes from the stores, such as a step of growth.</summary>
internal static class GoodsCost
{
    private const int TooFewText = 10011799, SoldText = 10074605;
    private const string Enough = nameof(Palette.Enough), TooFew = nameof(Palette.Short), Accent = nameof(Palette.Accent);

    /// <summary>A setting of an id and a count.</summary>
    public static Goods Of(string setting) => Goods.In(DataTools.GetSystemDatas<int>(setting)).First();

    extension(Goods cost)
    {
        public string Name => DataTools.GetItemName(cost.Id);

        public bool IsHeld => DataTools.GetItemNum(cost.Id) >= cost.Count;

        /// <summary>How many the player has, in a colour that tells whether they are enough.</summary>
        public string Held => Game.ToColor($"{DataTools.GetItemNum(cost.Id)}", cost.IsHeld ? Enough : TooFew);

        /// <summary>The shop sells it, and has some left.</summary>
        public bool IsSold => WaysToGet.IsInTheShop(cost.Id) && ShopUI.HasLeft(cost.Id);

        /// <summary>False after an alert that names what is short. It leads to the shop if that sells it, or says who has it.</summary>
        public bool IsHeldOrTell()
        {
            if (cost.IsHeld)
                return true;
            var name = Game.ToColor(cost.Name, Accent);
            if (cost.IsSold)
                UGUITools.Ask(DataTools.GetLanguageString(SoldText, name), () => ShopPage.OpenFor(cost.Id), refusal: InterfaceSound.Error);
            else
                UGUITools.Tell(
                    $"{DataTools.GetLanguageString(TooFewText).Replace("{idata.Name}", name)}\n{WaysToGet.Told(cost.Id)}",
                    refusal: InterfaceSound.Error);
            return false;
        }
    }
}
