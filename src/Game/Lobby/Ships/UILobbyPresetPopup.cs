using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows the first saved squads for a kind of stages, to choose one of them.</summary>
[SceneSingleton]
public sealed class UILobbyPresetPopup : UIPopupBase
{
    public Image imgSide;

    /// <summary>The kind of stages for which the squads are saved.</summary>
    public Text txtInfo;
    public UILobbyPresetPopupItem[] items = [];

    /// <summary>Opens the screen that changes the saved squads.</summary>
    public ButtonObject btnPresetSetting;

    /// <param name="presetKey">The key of the kind of stages, from <see cref="PlayMode.SquadKey"/>.</param>
    /// <param name="use">Called with the index of the chosen squads.</param>
    /// <param name="change">Called if the player wants to change the saved squads.</param>
    public void Show(string presetKey, Action<int> use, Action change)
    {
        Show();
        btnPresetSetting.fncOnClick = _ => Leave(change);
        var (mode, side, era) = P_UserData.ReadPlayingShipKey(presetKey);
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetSpriteSideMark(Eras.Classic, side);
        txtInfo.Value = (mode, era) switch
        {
            ((int)PLAY_DATA.PLAYMODE.CHALLENGE, _) => Text.Strings("SM_PresetChallenge"),
            (_, Eras.Classic) => Text.Strings("SM_PresetCampaignC"),
            (_, Eras.Sequel) => Text.Strings("SM_PresetCampaignS"),
            _ => Utility.GetSideText(side, 0, is_check_setting: false),
        };
        for (int i = 0; i < items.Length; i++)
        {
            int index = i;
            items[i].UpdateItem(NetworkManager.ins.ExtraData.GetShipPreset(presetKey, i), i);
            items[i].btnUse.fncOnClick = _ => Leave(() => use(index));
        }
    }

    /// <summary>Closes the popup, then goes on.</summary>
    void Leave(Action next)
    {
        Hide();
        next();
    }
}

/// <summary>A row with saved squads.</summary>
public sealed class UILobbyPresetPopupItem : Component
{
    public Text txtName;
    public UILobbyShipCardMini[] cardMinis = [];

    /// <summary>Shown if nothing is saved here.</summary>
    public Text txtNone;
    public ButtonObject btnUse;

    /// <param name="shipsGroup">The ship groups, place by place; null if nothing is saved.</param>
    public void UpdateItem(int[]? shipsGroup, int index)
    {
        txtName.Value = UILobbyShipSelectFullMode.NameOf(index);
        bool isAny = false;
        for (int i = 0; i < cardMinis.Length; i++)
        {
            int ship = Utility.GetShipRecordId(shipsGroup?.ElementAtOrDefault(i) ?? 0);
            cardMinis[i].SetActive(ship > 0);
            if (ship > 0)
                cardMinis[i].SetData(ship, isBtnUse: true);
            isAny |= ship > 0;
        }
        txtName.SetActive(isAny);
        btnUse.SetActive(isAny);
        txtNone.SetActive(!isAny);
        txtNone.Value = Utility.Fill(Text.Strings("SM_Preset_Empty"), index + 1);
    }

    protected override void OnCreated()
    {
        foreach (var card in cardMinis)
            card.btn.fncOnClick = _ => LobbyManager.ins.uiPopupShipDetail.Show(card.shipdata!, isUserShip: true);
    }
}
