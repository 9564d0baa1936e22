using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.ProfileLobbyShipData;

namespace Vimra.Game;

/// <summary>Puts the hall of a guild behind a screen that is shown alone, with ships on its stands, in the colours of its side.</summary>
public sealed class ShowHall : Component
{
    public bool isVigil;

    /// <summary>Models: the one in the middle, then those on the stands.</summary>
    public string[] ships = [];

    /// <summary>From where the game looks at the hall.</summary>
    public DIR view = DIR.ProfileHangar;

    protected override void OnStarted()
    {
        Color.AccentNow = Color.Named(isVigil ? "vigil" : "solace");
        string side = isVigil ? "Dark" : "Light";
        Template.Make($"scenes/Guild_{side}_hangar").SetActive(true);
        var stands = Template
            .Make("hangar/guild")
            .GetAllBelow<LobbyShipObject>()
            .Where(it => it.Node.Parent!.Name == $"obj{side}");
        if (ships.Length > 0)
            Stand(ships[0], null, new Vector3(0, 203, 0));
        foreach (var (ship, stand) in ships.Skip(1).Zip(stands))
            Stand(ship, stand.tranAni, default);
        var from = PLAY_DATA.ins.dataProfileShip.GetLobbyShipProfile(
            (int)view,
            $"BASE_GUILD_{side.ToUpperInvariant()}"
        )!;
        var pivot = new Node("view")
        {
            Position = new(from.m_PosX, from.m_PosY, from.m_PosZ),
            Euler = new(from.m_RotX, from.m_RotY, 0),
        };
        var eye = new Node("eye", pivot) { LocalPosition = new(0, 0, from.camera_depth) };
        camera = eye.Add<Camera>();
        eye.Add<BlurRenderTexture>().radius = 4;
        (camera.FieldOfView, camera.Bloom) = (from.camera_fov, 0.08f);
        After(0.5f, ShowBlurred);
    }

    /// <summary>Screens with a ground of their own show the hall out of focus.</summary>
    void ShowBlurred()
    {
        foreach (
            var ground in Node.GetAllBelow<Image>()
                .Where(static it => it.Node.Name == nameof(UILobbyPopupBase.rednerTextrue))
        )
        {
            if (camera.Get<BlurRenderTexture>()?.GetRenderBlurImage() is not { } picture)
                return;
            ground.Sprite = new Sprite("hall out of focus", picture);
            ground.SetActive(true);
        }
    }

    Camera camera;

    static void Stand(string ship, Node? place, Vector3 turn)
    {
        // As high as on its gear
        var spot = new Node(ship, place) { LocalEuler = turn, LocalPosition = new(0, 4, 0) };
        Assets.Load<Model>($"models/{ship}.model", model => model?.Place(spot));
    }
}
