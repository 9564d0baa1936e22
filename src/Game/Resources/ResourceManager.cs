using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Everything that the game takes out of its packages.</summary>
public partial class ResourceManager : SingletonTemplate<ResourceManager>
{
    public override void Init()
    {
        packageStore.AddLoose(Assets.NamesBelow("").Where(static it => !BuiltIn.Holds(it)));
        Assets.Mount(packageStore);
        Scenes.Emptied += LeaveScene;
    }

    protected override void OnDestroyed()
    {
        Scenes.Emptied -= LeaveScene;
        Assets.Unmount(packageStore);
    }

    string scene = "";

    /// <summary>
    /// Lets go of the packages and pictures of the scene that is left. Things that the loading scene has made ready stay.
    /// </summary>
    void LeaveScene()
    {
        string left = scene;
        scene = Scenes.Current.Name;
        if (left == PLAY_DATA.SCENE_CHANGE)
            RemoveAssetBundle(TEXTURE_BUNDEL_LOADINGIMAGE);
        else if (scene == PLAY_DATA.SCENE_CHANGE)
            UnloadAllBuffBundle(TEXTURE_BUNDEL_LOADINGIMAGE);
        else
            UnloadAllBuffBundle();
        ForgetPictures();
    }
}
