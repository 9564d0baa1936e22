using SkiaSharp;

namespace Vimra.Packer;

/// <summary>A picture that is a part of a larger one, taken of a scene.</summary>
/// <param name="Name">The file below the packed content. The ending tells how it is written.</param>
/// <param name="Scene">The whole picture of the scene, below "pictures".</param>
/// <param name="Width">The width of the file in pixels. Sprites in sheets have two for each unit of the canvas.</param>
/// <param name="Height">The height of the file in pixels.</param>
sealed partial record PictureCrop(string Name, string Scene, int Width, int Height)
{
    /// <summary>The parts of scenes that tables and the server show.</summary>
    public static readonly PictureCrop[] All =
    [
        // Pictures that the server hands out: as large as a popup shows them on a fine screen
        .. Banners(
            ("fuel", "loadingimages/line"),
            ("event", "loadingimages/squad"),
            ("event_missions", "lobby_big/event_missions"),
            ("event_lamps", "lobby_big/event_lamps"),
            ("event_stages", "events/stages"),
            ("event_time", "events/time"),
            ("event_pickup", "events/pickup"),
            ("event_consume", "events/consume")
        ),
        // The whole ship stands below the middle of its scene.
        new("packages/images/welcome.jpg", "loadingimages/harbour", 1000, 400)
        {
            From = SKRect.Create(0, 572, ScreenWidth, 288),
        },
        // The popup of the first gift is nearly square.
        new("packages/images/gift.jpg", "loadingimages/harbour", 933, 780)
        {
            From = SKRect.Create(0, 480, ScreenWidth, 602),
        },
        // In the list of events
        Listed("missions", "lobby_big/event_missions"),
        Listed("lamps", "lobby_big/event_lamps"),
        Listed("stages", "events/stages"),
        Listed("time", "events/time"),
        Listed("pickup", "events/pickup"),
        Listed("consume", "events/consume"),
        Listed("calendar", "events/calendar"),
        Listed("week", "events/week"),
        Listed("return", "events/return"),
        Listed("festival", "events/festival"),
        // Calendars, over the whole screen
        new("packages/images/calendar_month.jpg", "lobby_big/img_attend", Width: 1080, Height: 1920),
        new("packages/images/calendar_new.jpg", "lobby_big/img_attend_new", 1080, 1920),
        new("packages/images/calendar_back.jpg", "lobby_big/img_attend_back", 1080, 1920),
        // Small ones for the main menu
        new("packages/images/banner_missions.jpg", "loadingimages/line", 168, 168),
        new("packages/images/banner_lamps.jpg", "places/lantern", 168, 168),
        new("packages/images/banner_stages.jpg", "places/ninebell", 168, 168),
        Row("battlerecord/record_burr", "operations/duel", height: 204, y: 520),
        Row("battlerecord/record_harbour", "operations/guard", 204, 480),
        Row("battlerecord/record_lamp", "places/lantern", 204, 560),
        Row("battlerecord/record_teasel", "operations/great", 204, 480),
        Row("battlerecord/record_stray", "places/stray", 204, 480),
        // Tasks of planets: with a boss over it, and without
        Relief("BattleShip", "operations/duel", y: 420),
        Relief("BattleNormal", "places/saltglassrelief", 180),
        Poster("epic_solace", "places/ninebell"),
        Poster("epic_vigil", "places/lantern"),
        Poster("epic_storm", "places/shelf"),
        Poster("epic_line", "places/tidewall"),
        .. Small(
            "battlerecord",
            ("record_burr_s", "places/cinder"),
            ("record_harbour_s", "places/harbour"),
            ("record_lamp_s", "places/lantern"),
            ("record_teasel_s", "places/great"),
            ("record_stray_s", "places/stray")
        ),
        // Whole screens
        .. Backgrounds(
            ("record_elite", "duel"),
            ("record_defence", "guard"),
            ("record_great", "great"),
            ("record_epic", "epic"),
            ("record_daily", "credits")
        ),
        Row("dailybattle/daily_credits", "operations/credits", 300, 470),
        Row("dailybattle/daily_parts", "operations/salvage", 300, 430),
        Row("dailybattle/daily_logs", "operations/training", 300, 420),
        Row("dailybattle/daily_credits_vigil", "operations/credits_vigil", 300, 470),
        Row("dailybattle/daily_parts_vigil", "operations/salvage_vigil", 300, 430),
        Row("dailybattle/daily_logs_vigil", "operations/training_vigil", 300, 420),
        .. Shop("case_dawn", "shop/case-dawn"),
        .. Shop("case_dusk", "shop/case-dusk"),
        .. Shop("case_horizon", "shop/case-horizon"),
        .. Shop("case_rare", "shop/case-rare"),
        .. Shop("case_pilot", "shop/case-pilot"),
        .. Shop("case_supply", "shop/case-supply"),
        .. Shop("pack_start", "shop/pack-start", height: 590),
        .. Shop("pack_month", "shop/pack-month", 590),
        .. Shop("pack_weekend", "shop/pack-weekend", 590),
        .. Shop("pack_level", "shop/pack-level", 590),
        .. Shop("pack_level_late", "shop/pack-level-late", 590),
        .. Shop("pack_ticket", "shop/pack-ticket"),
        .. Shop("pack_member", "shop/pack-member", 590),
        .. Shop("pack_fuel", "shop/pack-fuel", 590),
        .. Shop("crystals_1", "shop/crystals-1"),
        .. Shop("crystals_2", "shop/crystals-2"),
        .. Shop("crystals_3", "shop/crystals-3"),
        .. Shop("crystals_4", "shop/crystals-4"),
        .. Shop("goods_fuel", "shop/fuel"),
        .. Shop("goods_credits", "shop/credits"),
    ];

    /// <summary>The places, as cards show them behind their texts.</summary>
    public static readonly PictureCrop[] Cards =
    [
        .. SceneStudio.Places.Select(it => new PictureCrop($"place/{it}", $"places/{it}", 656, 304)),
        // Planets that need relief, for round signs
        Planet("saltglass", column: 0, row: 0),
        Planet("tidewall", 1, 0),
        Planet("lantern", 0, 1),
        Planet("ninebell", 1, 1),
        // Round windows, each with what marks its place in the middle
        World("cinder", x: 100, y: 330, size: 520),
        World("harbour", 40, 240, 640),
        World("lantern", 120, 80, 460),
        World("ninebell", 40, 240, 640),
        World("saltglass", 0, 320, 620),
        World("shelf", 80, 210, 560),
        World("tidewall", 80, 260, 640),
        World("underlight", 50, 320, 620),
        World("ashbeds", 80, 170, 560),
        World("coldforge", 60, 120, 600),
        World("lowtown", 0, 160, 600),
        World("sluice", 50, 150, 600),
        World("standing", 60, 170, 560),
        World("clock", 10, 240, 700),
        World("convoy", 30, 230, 680),
        World("slipway", 160, 385, 400),
        World("throat", 60, 460, 600) with
        {
            Scene = "loadingimages/throat",
        },
        .. SceneStudio.Places.Select(Chapter),
        .. SceneStudio.Places.Select(Sheet),
        // Rankings
        Board("ships", "rankings/ships", y: 450),
        Board("stars", "places/saltglass", 470),
        Board("power", "rankings/power", 450),
        Board("league", "supplies/league", 455),
        Board("achievements", "rankings/achievements", 450),
        Board("cards", "shop/case-pilot", 410),
        // Operations, by their kind and side
        Band("duel", y: 470),
        Band("duel_vigil", 470),
        Band("guard", 440),
        Band("guard_vigil", 440),
        Band("great", 440),
        Band("great_vigil", 440),
        Band("epic", 470),
        Band("epic_vigil", 470),
        Band("credits", 480),
        Band("credits_vigil", 480),
        // Ships that fly together in the collection
        Flight("seabirds"),
        Flight("late_seabirds"),
        Flight("tools"),
        Flight("late_tools"),
        Flight("sky"),
        .. ((string[])["credits", "league", "boost", "friends", "tapes"]).Select(Store),
    ];

    /// <summary>The part that is taken, in units of the whole screen; without one, the middle.</summary>
    public SKRect? From { get; init; }

    public PictureShape Shape { get; init; }

    public static bool Exists(string name) => Array.Exists(All, it => it.Name == name);

    /// <summary>One of the planets that stand in rows in one picture.</summary>
    static PictureCrop Planet(string name, int column, int row) =>
        new($"relief/{name}", "worlds", 320, 320) { From = SKRect.Create(360 * column + 22, 400 * row + 82, 316, 316) };

    /// <summary>The head of a sheet with the task of a planet.</summary>
    static PictureCrop Relief(string name, string scene, float y) =>
        new($"pictures/battlerecord/PlanetSupport_{name}.png", scene, 622, 300)
        {
            From = SKRect.Create(0, y, ScreenWidth, 347),
            Shape = PictureShape.Sheet,
        };

    /// <summary>A square part, for a round window.</summary>
    /// <param name="size">The side of the square.</param>
    static PictureCrop World(string place, float x, float y, float size) =>
        new($"world/{place}", $"places/{place}", 256, 256) { From = SKRect.Create(x, y, size, size) };

    /// <summary>The ground of a chapter's card.</summary>
    static PictureCrop Chapter(string place) =>
        new($"chapter/{place}", $"places/{place}", 296, 472) { Shape = PictureShape.Card };

    /// <summary>The ships of a group of the collection.</summary>
    static PictureCrop Flight(string group) =>
        new($"collection/{group}", $"collection/{group}", 720, 300)
        {
            From = SKRect.Create(0, 474, ScreenWidth, 300),
            Shape = PictureShape.Flight,
        };

    /// <summary>The head of a stage's sheet.</summary>
    static PictureCrop Sheet(string place) =>
        new($"sheet/{place}", $"places/{place}", 622, 210)
        {
            From = SKRect.Create(0, 380, ScreenWidth, 243),
            Shape = PictureShape.Sheet,
        };

    /// <summary>The poster of an epic battle.</summary>
    static PictureCrop Poster(string name, string scene) =>
        new($"pictures/battlerecord/{name}.png", scene, 624, 944)
        {
            From = SKRect.Create(0, 95, ScreenWidth, 1089),
            Shape = PictureShape.Poster,
        };

    /// <summary>The head of a list of operations.</summary>
    static PictureCrop Band(string scene, float y) => Band($"operation/{scene}", $"operations/{scene}", y);

    /// <summary>The head of a ranking.</summary>
    static PictureCrop Board(string name, string scene, float y) => Band($"ranking/{name}", scene, y);

    static PictureCrop Band(string name, string scene, float y) =>
        new(name, scene, 720, 300) { From = SKRect.Create(0, y, ScreenWidth, 300), Shape = PictureShape.Band };

    /// <summary>A tab of the supplies.</summary>
    static PictureCrop Store(string name) =>
        new($"store/{name}", $"supplies/{name}", 652, 172) { Shape = PictureShape.Row };

    /// <summary>A row of a list, across the whole scene.</summary>
    static PictureCrop Row(string name, string scene, int height, float y)
    {
        const int Width = 656;
        return new($"pictures/{name}.png", scene, Width, height)
        {
            From = SKRect.Create(0, y, ScreenWidth, height * ScreenWidth / Width),
            Shape = PictureShape.Row,
        };
    }

    static IEnumerable<PictureCrop> Banners(params (string Name, string Scene)[] all) =>
        all.Select(it => new PictureCrop($"packages/images/{it.Name}.jpg", it.Scene, 1000, 400));

    /// <summary>The picture of an event in the list of all.</summary>
    static PictureCrop Listed(string name, string scene) =>
        new($"packages/images/list_{name}.png", scene, 1080, 516)
        {
            From = SKRect.Create(0, 440, ScreenWidth, 344),
            Shape = PictureShape.Belt,
        };

    static IEnumerable<PictureCrop> Small(string folder, params (string Name, string Scene)[] all) =>
        all.Select(it => new PictureCrop($"pictures/{folder}/{it.Name}.png", it.Scene, 328, 152));

    static IEnumerable<PictureCrop> Backgrounds(params (string Name, string Scene)[] all) =>
        all.SelectMany(
            static _ => (string[])["", "_vigil"],
            static (it, side) =>
                new PictureCrop(
                    $"pictures/battlerecord/{it.Name}{side}_bg.png",
                    $"operations/{it.Scene}{side}",
                    720,
                    1280
                )
        );

    // The shop's tables name their files with the ending. What is in a package lies below a taller picture.
    static IEnumerable<PictureCrop> Shop(string name, string scene, int height = 456) =>
        [new($"pictures/shop/{name}.jpg", scene, 984, height), new($"pictures/shop/{name}_s.jpg", scene, 480, 320)];
}
