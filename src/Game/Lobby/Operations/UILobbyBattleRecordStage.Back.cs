using Vimra.Engine;

namespace Vimra.Game;

// What is seen behind it: the place of the battle, and in a duel the ship that has fought it before.
public sealed partial class UILobbyBattleRecordStage
{
    /// <summary>Dims the place while its battle is closed, and while another one comes.</summary>
    public Group objBlurImg;

    // Whose ship it is, where a group shows one.
    public Node objElite;
    public Image imgElite;
    public Text txtElitePilot;
    public Text txtEliteShip;
    public Image imgEliteEra;

    SHIP_DATA? EliteShip => tabData?.type == BattleRecordType.EliteShip ? groupData?.m_ShipData : null;

    /// <summary>The place stays as long as the group does, whatever its difficulties name.</summary>
    void SetBack() =>
        LobbyManager.ins.space.ShowSpace(
            CURRENT_POPUP,
            stageData!.m_tData.BGImage,
            SetObject,
            SetBackAlphaIntro,
            SetBackAlphaHide
        );

    void HideBack()
    {
        LobbyManager.ins.space.Hide(CURRENT_POPUP);
        Tween.Cancel(objBlurImg.Node);
        objBlurImg.SetActive(false);
    }

    /// <summary>The ship that stands in the place wears the paint that the difficulty gives.</summary>
    void SetObject(Node trans)
    {
        if (EliteShip is not { } ship || trans.Get<ModelSpot>().OrNull() is not { } spot)
            return;
        StartRoutine(Dress(spot, ShipsPrefabs.GetPath(ship.id, true, stageData!.m_tData.DecalID)));
    }

    static IEnumerator<Wait> Dress(ModelSpot ship, string paint)
    {
        yield return Wait.Until(() => ship == null || ship.Look != null);
        if (ship != null)
            ShipModel.SetMaterial(ship.Look!, paint);
    }

    void SetBackAlphaHide(float time)
    {
        if (!objBlurImg.Node.IsActive)
            objBlurImg.Alpha = 0;
        Cover(1, time, Ease.InCirc);
    }

    /// <summary>The place comes out of the dark; that of a closed battle stays in it.</summary>
    void SetBackAlphaIntro(float time)
    {
        bool isClosed = groupData is { m_IsLock: true };
        if (!objBlurImg.Node.IsActive)
            objBlurImg.Alpha = isClosed ? 0 : 1;
        Cover(isClosed ? 1 : 0, time, Ease.OutCirc);
    }

    void Cover(float alpha, float time, Ease ease)
    {
        Tween.Cancel(objBlurImg.Node);
        objBlurImg.SetActive(true);
        Tween.Alpha(objBlurImg, alpha, time, ease, done: () => objBlurImg.SetActive(alpha > 0));
    }

    void ShowElite()
    {
        objElite.SetActive(EliteShip is not null);
        if (EliteShip is not { } ship)
            return;
        var data = PLAY_DATA.ins;
        txtEliteShip.Value = Utility.GetString(ship.StringId, data.strShip, isName: true);
        txtElitePilot.Value = Utility.GetString(ship.StringId, data.strShip, isCode: true);
        imgElite.Sprite = UIModelThumbs.Current?.GetSpritePilot(data.resPilotIcons.NameOf(ship.UserIcon));
        imgEliteEra.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(
            ship.Era_Type,
            ship.type_side
        );
    }
}
