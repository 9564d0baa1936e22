using Vimra.Engine;

namespace Vimra.Game;

// The background: the place of the battle, and in a duel the opponent's ship.
public sealed partial class UILobbyBattleRecordStage
{
    /// <summary>Darkens the place while the battle is locked, and while the place changes.</summary>
    public Group objBlurImg;

    // The opponent's ship and pilot, if the battle is a duel.
    public Node objElite;
    public SpriteImageLoader imgElite;
    public Text txtElitePilot;
    public Text txtEliteShip;
    public Image imgEliteEra;

    SHIP_DATA? EliteShip => tabData?.type == BattleRecordType.EliteShip ? groupData?.m_ShipData : null;

    /// <summary>
    /// Shows the place of the chosen difficulty. It stays until another battle is chosen, even if other difficulties have other
    /// places.
    /// </summary>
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

    /// <summary>Gives the ship in the place the paint of the chosen difficulty.</summary>
    void SetObject(Node trans)
    {
        if (EliteShip is not { } ship || trans.Get<ModelSpot>().OrNull() is not { } spot)
            return;
        StartRoutine(Dress(spot, ShipsPrefabs.GetPath(ship.id, isOriDecal: true, stageData!.m_tData.DecalID)));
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

    /// <summary>Uncovers the new place, or leaves it dark if the battle is locked.</summary>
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
        txtEliteShip.Value = ship.ShipName;
        txtElitePilot.Value = ship.PilotName;
        imgElite.ShowPilot(ship);
        imgEliteEra.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(
            ship.Era_Type,
            ship.type_side
        );
    }
}
