using Vimra.Engine;

namespace Vimra.Game;

// The field below the pages: a battle that stands still, four cameras on it, and the pages with their pictures.
public sealed partial class ToolManager
{
    /// <summary>
    /// The nodes that carry the cameras, and the cameras: one as in the game, one each from top, side and front.
    /// </summary>
    public Node[] objCam;
    public Camera[] cams;
    public UIToolViewEnemy view;
    public UIToolPointShop uiPointShop;
    public UIToolGuidePoint uiGuidePoint;
    public UIToolViewShip uiViewShip;
    public Node bar;

    public UIToolViewWave viewWave => view.viewWave;

    /// <summary>Shows or hides the field. Its pages have a bar of their own.</summary>
    public void ShowField(bool isOpen)
    {
        bar.SetActive(!isOpen);
        objSideParent.SetActive(isOpen && !uiPointShop.IsShown);
        if (!isOpen)
            foreach (var it in objCam)
                it.SetActive(false);
        if (isOpen)
            foreach (var page in Pages)
                if (page != view && page != uiPointShop)
                    page.Hide();
    }

    /// <summary>Moves the field to a place of the table of maps.</summary>
    public void ShowPlace(int map)
    {
        if (mgrPlay.mgrStage.m_MapData?.Id != map && PLAY_DATA.ins.dataMap.dic.ContainsKey(map))
            mgrPlay.mgrStage.ChangeMap(map);
    }

    /// <summary>Frees the enemies of the last script from memory, when another script comes.</summary>
    public void ForgetCast()
    {
        mgrPlay.mgrEnemy.CheckClear([]);
        mgrPlay.mgrEffect.AllRemoveEffect();
        ResourceManager.Instance.UnloadAllBuffBundle([
            .. mgrPlay
                .list_player.OfType<Player>()
                .Select(static it =>
                    ResourceManager.BundleOf(ResourceManager.SHIPMODEL_BASE_BUNDLE_PATH, it.shipModel!.str_name)
                ),
        ]);
        ResourceManager.Collect();
    }

    /// <summary>Goes back to the room from which the field was opened.</summary>
    public void Reopen() => Open(cur_cate);

    /// <summary>Builds the squad in the field anew, after other ships have been chosen.</summary>
    public void BuildSquad()
    {
        foreach (var ship in mgrPlay.list_player)
            World.Destroy(ship.OrNull()?.Node);
        mgrPlay.player = null;
        mgrPlay.mgrStage.InitPlayer();
        mgrPlay.mgrBoss.SetPlayers();
        view.RestartPreview();
    }

    /// <summary>Sets up a squad and a place, as in a battle.</summary>
    void BuildField()
    {
        PLAY_DATA.ins.PLAY_SHIP = TestSquad.Choose();
        if (!mgrPlay.Build())
            Log.Warning("No ship can fly in the field.");
    }
}
