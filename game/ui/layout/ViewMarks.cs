namespace Tideward.UI;

/// <summary>Names a box and the width that its page should hold it to.</summary>
public sealed class UILimitX : Component
{
    public Box? rectTrans;
    public float width;
}

/// <summary>Names the parts of a top bar for the page that fills it.</summary>
public sealed class UITopAnchor : Component
{
    public Label? lbl_titilTxt, lbl_CoinsTxt, lbl_Crystals, lbl_EnergyTxt, lbl_EnergyTxt2;
    public Image? spr_EnergyBar;
    public Button? btn_addEnergy, btn_addCrystals, btn_addCoins, btn_BackButton, btn_HomeButton;
}

/// <summary>Marks the element that its page should choose first.</summary>
public sealed class UIDefaultSelect : Component;

/// <summary>Names the parts of one entry in a list of a box's awards.</summary>
public sealed class BoxAwardItemInfo : Component
{
    public int id;
    public Image? img;
    public Label? txt;
}
