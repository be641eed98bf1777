Pod::Spec.new do |s|
  s.name           = 'PictureTurn'
  s.version        = '1.0.0'
  s.summary        = 'Tells how the picture is turned'
  s.license        = 'UNLICENSED'
  s.author         = 'The application'
  s.homepage       = 'https://tovric.example'
  s.platforms      = { :ios => '16.4' }
  s.swift_version  = '5.9'
  s.source         = { :path => '.' }
  s.static_framework = true
  s.dependency 'ExpoModulesCore'
  s.source_files = '**/*.swift'
end
